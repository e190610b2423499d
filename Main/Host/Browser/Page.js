// The game's page, as its host sees it. What the player and his phone do reaches the game between two frames.
addToLibrary({
  $Page__deps: ['$ENV', '$SaveStore', '$stringToUTF8OnStack', '$stackSave', '$stackRestore'],
  $Page__postset: 'addOnPreRun(Page.tellLanguages); addOnPreRun(Page.nameSystem);',
  $Page: {
    // In ms. Where the screen shows more than 60 pictures a second, the game leaves some out, or the phone gets hot.
    frameTime: 1000 / 60,
    nextFrame: 0,
    // A crash leaves it false, so nothing runs after one.
    isRunning: false,
    hasSize: true,
    hasNewTouch: false,
    keepsScreenOn: false,
    wakeLock: null,
    shallLoadAgain: false,
    shallBeLatest: false,
    system: '',
    rims: [0, 0, 0, 0],

    tellLanguages() {
      if (typeof document !== 'undefined') ENV.LANGUAGE = navigator.languages.join(':');
    },

    // "iOS 17.5" or "Android 14".
    nameSystem() {
      if (typeof document === 'undefined') return;
      const agent = navigator.userAgent;
      const iPhone = / OS ([\d_]+) like Mac/.exec(agent);
      // An iPad says that it is a desktop.
      const isIPad = agent.includes('Macintosh') && navigator.maxTouchPoints > 0;
      // An Android phone says that it is a Linux, too.
      const others = /Android( [\d.]+)?/.exec(agent) ?? /Windows|Macintosh|CrOS|Linux/.exec(agent) ?? ['Unknown'];
      Page.system = iPhone ? `iOS ${iPhone[1].replaceAll('_', '.')}` : isIPad ? 'iOS' : others[0];
      // Most browsers call each Android "10" until they are asked like this. They answer before the save is there.
      navigator.userAgentData?.getHighEntropyValues(['platformVersion']).then(({platform, platformVersion}) => {
        if (platformVersion) Page.system = `${platform} ${platformVersion.replace(/(\.0)+$/, '')}`;
      });
    },

    runFrame() {
      if (!Page.isRunning) return;
      // A phone may take the graphics card away, above all from a hidden page, and with it all that was stored there.
      // When the player leaves, the game still has to do all that is due then.
      if (!document.hidden && Module['ctx'].isContextLost()) return Page.loadAgain();
      Page.isRunning = false;
      Page.hasNewTouch = false;
      try {
        Page.isRunning = !!_RunFrame();
      } catch (error) {
        Module['onFailure']?.(error);
      }
      if (Page.isRunning) SaveStore.keep();
    },

    // The browser tells when the picture is due. Its call may come later, which says nothing of the next one.
    runFrames(time) {
      if (!Page.isRunning) return;
      requestAnimationFrame(Page.runFrames);
      const late = time - Page.nextFrame;
      // No screen keeps exactly to its rate.
      const isOnTime = Math.abs(late) < Page.frameTime / 4;
      if (late < 0 && !isOnTime) return;
      // Where 90 pictures a second are shown, every other one that the game draws is late.
      const due = isOnTime || late > Page.frameTime ? time : Page.nextFrame;
      Page.nextFrame = due + Page.frameTime;
      Page.runFrame();
    },

    listen(canvas) {
      Page.listenToScreen(canvas);
      Page.listenToFingers(canvas);
      Page.listenToBack(canvas);
      Page.listenToMouse(canvas);
      Page.listenToKeys();
      document.addEventListener('visibilitychange', () => {
        if (Page.shallLoadAgain) return Page.loadAgain();
        // The game pauses, or goes on.
        Page.runFrame();
        if (Page.isRunning) SaveStore.keepNow();
      });
    },

    // Waits until the save is kept and somebody sees the page.
    loadAgain() {
      Page.isRunning = false;
      Page.shallLoadAgain = true;
      const kept = SaveStore.keepNow();
      if (!document.hidden) kept.then(() => Page.shallBeLatest ? Module['update']() : location.reload());
    },

    listenToScreen(canvas) {
      const probe = document.createElement('div');
      const sides = ['left', 'bottom', 'right', 'top'];
      probe.style.cssText = 'position: fixed; visibility: hidden; ' +
          sides.map((side) => `padding-${side}: env(safe-area-inset-${side})`).join('; ');
      document.body.append(probe);

      const measureRims = () => {
        const place = canvas.getBoundingClientRect();
        const style = getComputedStyle(probe);
        const free = [place.left, innerHeight - place.bottom, innerWidth - place.right, place.top];
        Page.rims = sides.map((side, i) => Page.density() *
            Math.max(0, parseFloat(style.getPropertyValue(`padding-${side}`)) - free[i]));
      };
      // The rims also change alone: an Android app hides the phone's bars again after each dialog.
      new ResizeObserver(measureRims).observe(probe, {box: 'border-box'});

      const measure = ([entry]) => {
        const place = canvas.getBoundingClientRect();
        // Where the page is a frame of another one, that may hide it. Then the game rests.
        Page.hasSize = place.width * place.height > 0;
        if (!Page.hasSize) return Page.runFrame();
        const scale = Page.density();
        const exact = entry?.devicePixelContentBoxSize?.[0];
        // A desktop's browser that shows the page as on a phone tells the pixels of its own screen.
        const fit = (length, pixels) => Math.abs(pixels - length * scale) < 1 ? pixels : Math.round(length * scale);
        canvas.width = fit(place.width, exact?.inlineSize);
        canvas.height = fit(place.height, exact?.blockSize);
        measureRims();
        // A canvas of a new size is empty.
        Page.runFrame();
      };
      measure([]);
      const observer = new ResizeObserver(measure);
      try {
        observer.observe(canvas, {box: 'device-pixel-content-box'});
      } catch {
        observer.observe(canvas);
      }
    },

    // A phone that shows the page as on a desk makes it smaller than its pixels.
    density: () => devicePixelRatio * Math.min(1, visualViewport.scale),

    // From the bottom left, as a part of the canvas.
    locate(canvas, x, y) {
      const place = canvas.getBoundingClientRect();
      return [(x - place.left) / place.width, (place.bottom - y) / place.height];
    },

    // The phases are those of Engine::TouchPhase.
    touch(canvas, phase, finger, {clientX, clientY}) {
      if (!Page.isRunning) return;
      Page.touchedHeight = clientY;
      _TouchScreen(phase, finger, ...Page.locate(canvas, clientX, clientY));
    },

    press(canvas, finger, event) {
      Page.touch(canvas, 0, finger, event);
      Page.hasNewTouch = true;
    },

    // Browsers copy, open links and show the keyboard only while they tell of a touch. So the game hears of it now.
    release(canvas, finger, event) {
      Page.keepScreenOn();
      if (Page.hasNewTouch) Page.runFrame();
      Page.touch(canvas, 3, finger, event);
      Page.runFrame();
    },

    // The browser lets the screen sleep again by itself once the page is hidden. An iPhone only agrees to keep it on while
    // it tells of a touch.
    keepScreenOn: async () => {
      if (!Page.keepsScreenOn || Page.wakeLock?.released === false) return;
      Page.wakeLock = await navigator.wakeLock?.request('screen').catch(() => null);
    },

    letGo() {
      if (Page.isRunning) _LetGo();
    },

    listenToFingers(canvas) {
      const on = (name, tell) => canvas.addEventListener(name, (event) => {
        // No scrolling, no magnifying, no menu, and no mouse that repeats the finger.
        event.preventDefault();
        for (const finger of event.changedTouches) tell((finger.identifier & 0xFFFF) + 1, finger);
      }, {passive: false});
      on('touchstart', (finger, event) => Page.press(canvas, finger, event));
      on('touchmove', (finger, event) => Page.touch(canvas, 1, finger, event));
      on('touchend', (finger, event) => Page.release(canvas, finger, event));
      on('touchcancel', Page.letGo);
    },

    // Most phones go back when a finger comes in from the screen's side, as thumbs do that steer. So the first time only
    // closes a window of the game or does nothing, and the second one leaves.
    listenToBack(canvas) {
      // The app has a way of its own. An iPhone only goes back where there is a page before this one.
      if (window.app || Page.system.startsWith('iOS')) return;
      // Browsers pass over what a page has added without a touch.
      canvas.addEventListener('touchend', () => history.state ?? history.pushState('game', ''));
      window.addEventListener('popstate', () => Page.isRunning && _GoBack());
    },

    listenToMouse(canvas) {
      const on = (target, name, tell) => target.addEventListener(name, (event) => {
        if (event.button === 0) tell(event);
      });
      on(canvas, 'mousedown', (event) => Page.press(canvas, 0, event));
      on(window, 'mousemove', (event) => Page.touch(canvas, 1, 0, event));
      on(window, 'mouseup', (event) => Page.release(canvas, 0, event));
      canvas.addEventListener('wheel', (event) => Page.scroll(canvas, event), {passive: false});
      canvas.addEventListener('contextmenu', (event) => event.preventDefault());
    },

    scroll(canvas, event) {
      // The browser magnifies the page.
      if (event.ctrlKey) return;
      // A page around this one would scroll, or a trackpad go back to the page before.
      event.preventDefault();
      if (!Page.isRunning) return;
      // These are pixels, unless somebody asks for `deltaMode`.
      const {clientX, clientY, deltaX, deltaY} = event;
      _Scroll(...Page.locate(canvas, clientX, clientY), ...Page.locate(canvas, clientX - deltaX, clientY - deltaY));
    },

    tell(send, text, ...more) {
      if (!Page.isRunning) return;
      const stack = stackSave();
      send(stringToUTF8OnStack(text), ...more);
      stackRestore(stack);
    },

    listenToKeys() {
      const names = {enter: 'return', control: 'left ctrl', ' ': 'space'};
      const on = (name, isDown) => window.addEventListener(name, (event) => {
        // Letters go by their place: keyboards of other languages write something else there.
        const letter = event.code === 'Backquote' ? '`' : /^Key(.)$/.exec(event.code)?.[1];
        const key = String(letter ?? event.key).toLowerCase().replace('arrow', '');
        // Letters of a text are no commands.
        if (event.target === Page.field && key !== 'enter') return;
        // Where the page is a frame of another one, arrows would scroll that. Some Android phones take Escape for their
        // back button, too, and would close twice.
        if (/^(Arrow|Escape)/.test(event.key)) event.preventDefault();
        Page.tell(_PressKey, names[key] ?? key, isDown);
      });
      on('keydown', true);
      on('keyup', false);
      // Nobody tells that a key was released in another window.
      window.addEventListener('blur', Page.letGo);
    },

    // Phones show their keyboard for a field of the page only. This one lies unseen on the game's own, so that they keep
    // that clear of the keyboard.
    makeField() {
      const field = document.createElement('input');
      field.autocapitalize = field.autocomplete = 'off';
      // An iPhone magnifies the page for smaller letters.
      field.style.cssText = 'position: fixed; opacity: 0; pointer-events: none; font-size: 16px';
      field.addEventListener('input', () => {
        const before = [...Page.written];
        const now = [...field.value];
        let same = 0;
        while (same < before.length && before[same] === now[same]) ++same;
        Page.written = field.value;
        Page.tell(_WriteText, '\b'.repeat(before.length - same) + now.slice(same).join(''));
      });
      field.addEventListener('blur', () => {
        if (!Page.isWriting) return;
        Page.tell(_PressKey, 'return', true);
        Page.tell(_PressKey, 'return', false);
      });
      document.body.append(field);
      return field;
    },
  },

  HasPage: () => typeof document !== 'undefined',

  PageBegins__deps: ['$Page'],
  PageBegins: () => {
    Page.listen(Module['canvas']);
    Page.isRunning = true;
    Module['stop'] = () => {
      Page.isRunning = false;
    };
    requestAnimationFrame((time) => {
      Page.runFrames(time);
      if (Page.isRunning) Module['onShown']?.();
    });
  },

  PageTells__deps: ['$Page'],
  PageTells: (state) => {
    const canvas = Module['canvas'];
    // A page that has lost the save rests for good.
    const isSeen = !document.hidden && Page.hasSize && !SaveStore.isTaken;
    const save = [SaveStore.secondsRefused(), !SaveStore.hasRead];
    HEAPF32.set([canvas.width, canvas.height, ...Page.rims, isSeen, ...save], state >> 2);
  },

  PageTellsSystem__deps: ['$Page', '$stringToUTF8'],
  PageTellsSystem: (name, size) => {
    stringToUTF8(Page.system, name, size);
  },

  PageHasKeptFiles__deps: ['$SaveStore'],
  PageHasKeptFiles: () => SaveStore.isAllOnDisk(),

  PageLoadsAgain__deps: ['$Page'],
  PageLoadsAgain: () => Page.loadAgain(),

  PageShallBeLatest__deps: ['$Page'],
  PageShallBeLatest: () => {
    Page.shallBeLatest = true;
  },

  PageFails__deps: ['$UTF8ToString'],
  PageFails: (message) => {
    err(`error: ${UTF8ToString(message)}`);
    Module['onFailure']?.(UTF8ToString(message));
  },

  PageKeepsScreenOn__deps: ['$Page'],
  PageKeepsScreenOn: () => {
    Page.keepsScreenOn = true;
    Page.keepScreenOn();
  },

  PageVibrates: (milliseconds) => {
    navigator.vibrate?.(milliseconds);
  },

  // `navigator.clipboard` needs https.
  PageCopies__deps: ['$UTF8ToString'],
  PageCopies: (text) => {
    const field = document.createElement('textarea');
    field.value = UTF8ToString(text);
    field.readOnly = true;
    field.style.cssText = 'position: fixed; top: 0; opacity: 0; font-size: 16px';
    document.body.append(field);
    field.select();
    // Older iPhones select nothing where nothing can be written.
    field.setSelectionRange(0, field.value.length);
    document.execCommand('copy');
    field.remove();
  },

  PageOpens__deps: ['$UTF8ToString'],
  PageOpens: (link) => {
    // An app has no second window. It keeps the page where it is, and opens the link outside.
    window.open(UTF8ToString(link), window.app ? '_self' : '_blank', 'noopener');
  },

  // The page's own texts follow the game with the next start.
  PageSpeaks__deps: ['$UTF8ToString'],
  PageSpeaks: (language) => {
    remember('language', UTF8ToString(language));
  },

  PageShowsKeyboard__deps: ['$Page', '$UTF8ToString'],
  PageShowsKeyboard: (text) => {
    Page.field ??= Page.makeField();
    Page.field.value = Page.written = UTF8ToString(text);
    Page.isWriting = true;
    Page.field.style.top = `${Page.touchedHeight}px`;
    Page.field.focus();
  },

  PageHidesKeyboard__deps: ['$Page'],
  PageHidesKeyboard: () => {
    Page.isWriting = false;
    Page.field.blur();
  },
});
