// The browser mixes on a thread of its own: what was given to it in time sounds on while the game is busy.
addToLibrary({
  $Speakers: {
    context: null,
    isPaused: false,
    channels: {},
    lastChannel: 0,
    // What the context's clock said at a touch, and when that was.
    seen: {},

    open(rate) {
      try {
        Speakers.context = new AudioContext({sampleRate: rate});
      } catch {
        return false;
      }
      return true;
    },

    // Browsers are silent until the player touches the page, and again after a call.
    listen() {
      for (const touch of ['touchend', 'mouseup', 'keydown']) addEventListener(touch, Speakers.wake, true);
    },

    wake() {
      if (Speakers.isPaused) return;
      const {context, seen} = Speakers;
      const isRunning = context.state === 'running';
      if (!isRunning) context.resume();
      if (!isRunning || context.currentTime !== seen.clock) {
        Speakers.seen = {clock: context.currentTime, time: performance.now()};
      } else if (performance.now() - seen.time > 2000) {
        Speakers.renew();
      }
    },

    // After a call, an iPhone may say that all is well while the clock stands still for good (WebKit's bug 263627).
    renew() {
      const old = Speakers.context;
      if (!Speakers.open(old.sampleRate)) return;
      old.close();
      // The new clock, too, may need a moment.
      Speakers.seen = {};
      Speakers.context.resume();
      Object.values(Speakers.channels).forEach(Speakers.connect);
    },

    add(left, right) {
      const channel = {volumes: [left, right]};
      Speakers.connect(channel);
      Speakers.channels[++Speakers.lastChannel] = channel;
      return Speakers.lastChannel;
    },

    connect(channel) {
      const {context} = Speakers;
      channel.splitter = context.createChannelSplitter(2);
      channel.output = context.createChannelMerger(2);
      channel.gains = channel.volumes.map((volume, side) => {
        const gain = context.createGain();
        gain.gain.value = volume;
        channel.splitter.connect(gain, side);
        gain.connect(channel.output, 0, side);
        return gain.gain;
      });
      channel.output.connect(context.destination);
      channel.end = 0;
    },

    play(channel, samples, rate) {
      const {context} = Speakers;
      const buffer = context.createBuffer(2, samples[0].length, rate);
      samples.forEach((side, i) => buffer.copyToChannel(side, i));
      const source = context.createBufferSource();
      source.buffer = buffer;
      source.connect(channel.splitter);
      // Samples that began a moment late would overlap those that follow, so they begin a little ahead.
      const begin = Math.max(channel.end, context.currentTime + 0.02);
      source.start(begin);
      channel.end = begin + buffer.duration;
    },

    // The volume changes within some 10 ms, so that nothing clicks.
    setVolumes(channel, volumes) {
      channel.volumes = volumes;
      volumes.forEach((volume, side) => {
        channel.gains[side].setTargetAtTime(volume, Speakers.context.currentTime, 0.005);
      });
    },
  },

  SpeakersOpen__deps: ['$Speakers'],
  SpeakersOpen: (rate) => {
    if (!Speakers.open(rate)) return false;
    Speakers.listen();
    return true;
  },
  SpeakersAreOn__deps: ['$Speakers'],
  SpeakersAreOn: () => Speakers.isPaused || Speakers.context.state === 'running',
  SpeakersPause__deps: ['$Speakers'],
  SpeakersPause: (isPaused) => {
    Speakers.isPaused = isPaused;
    if (isPaused) {
      Speakers.context.suspend();
    } else {
      Speakers.context.resume();
    }
  },

  SpeakersAddChannel__deps: ['$Speakers'],
  SpeakersAddChannel: (left, right) => Speakers.add(left, right),
  SpeakersPlay__deps: ['$Speakers'],
  SpeakersPlay: (channel, left, right, count, rate) => {
    const samples = [left, right].map((side) => HEAPF32.subarray(side >> 2, (side >> 2) + count));
    Speakers.play(Speakers.channels[channel], samples, rate);
  },
  SpeakersWaiting__deps: ['$Speakers'],
  SpeakersWaiting: (channel) => Math.max(0, Speakers.channels[channel].end - Speakers.context.currentTime),
  SpeakersSetVolume__deps: ['$Speakers'],
  SpeakersSetVolume: (channel, left, right) => Speakers.setVolumes(Speakers.channels[channel], [left, right]),
  SpeakersRemoveChannel__deps: ['$Speakers'],
  SpeakersRemoveChannel: (id) => {
    const channel = Speakers.channels[id];
    delete Speakers.channels[id];
    Speakers.setVolumes(channel, [0, 0]);
    setTimeout(() => channel.output.disconnect(), 50);
  },
});
