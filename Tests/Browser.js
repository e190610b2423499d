// Programs for browsers do not see what the shell tells them.
Module.preRun = () => Object.assign(ENV, process.env);
