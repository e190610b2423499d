// The Android app that holds the page, if there is one: `window.app` has its methods.
addToLibrary({
  $App__deps: ['$Page', '$SaveStore', '$UTF8ToString', '$stringToNewUTF8', '$stringToUTF8OnStack', '$stackSave',
               '$stackRestore'],
  $App__postset: 'addOnPreMain(App.begin);',
  $App: {
    mayKeepSave: false,
    isAsking: false,

    begin() {
      if (typeof window === 'undefined' || !window.app) return;
      const stack = stackSave();
      const hasJourney = !!_FindJourney(stringToUTF8OnStack(SaveStore.folder));
      stackRestore(stack);
      // A journey that only begins anew because the one before could not be read never takes the place of its copy.
      App.mayKeepSave = hasJourney || !app.keptSave();
      // The Android app calls these functions.
      window.goBack = () => Page.isRunning && !!_GoBack();
      window.hearNoticesAnswer = (...answer) => {
        App.isAsking = false;
        if (Page.isRunning) _HearNoticesAnswer(...answer);
      };
    },

    // Null stays null.
    give: (text) => typeof text === 'string' ? stringToNewUTF8(text) : 0,
  },

  HasApp__deps: ['$App'],
  HasApp: () => typeof window !== 'undefined' && !!window.app,

  AppCreatesChannel: (id, name, description) => {
    app.createChannel(UTF8ToString(id), UTF8ToString(name), UTF8ToString(description));
  },

  AppPlansNotice: (channel, title, text, time, interval, data, smallIcon, largeIcon) => {
    app.planNotice(UTF8ToString(channel), UTF8ToString(title), UTF8ToString(text), time, interval, UTF8ToString(data),
                   UTF8ToString(smallIcon), UTF8ToString(largeIcon));
  },

  AppCancelsNotices: () => app.cancelNotices(),
  AppTakesOpeningNotice: () => App.give(app.takeOpeningNotice()),
  AppAllowsNotices: () => app.areNoticesAllowed(),
  AppAsksForNotices__deps: ['$App'],
  AppAsksForNotices: () => {
    App.isAsking = true;
    app.askForNotices();
  },

  AppIsAsking__deps: ['$App'],
  AppIsAsking: () => App.isAsking,

  // The page that has taken over the save keeps its copy as well.
  AppKeepsSave: (copy) => App.mayKeepSave && !SaveStore.isTaken && app.keepSave(UTF8ToString(copy)),
  AppKeepsSaveAlone__deps: ['$App'],
  AppKeepsSaveAlone: () => App.mayKeepSave && !SaveStore.hasRead,
  AppKeptSave: () => App.give(app.keptSave()),
});
