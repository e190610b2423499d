// The game's files lie in memory. Here the browser's IndexedDB keeps those of the player, so that the next start
// finds them as they were at one moment, whatever ended the page.
//
// 1. One transaction writes all that has changed in all files, in blocks. No transaction is committed by hand:
// then Firefox and Safari may keep a part of one.
// 2. The page that was opened last plays. Each page has a greater number than all before it, and leaves that in the
// store. Whoever finds a greater one than his own there never writes again.
// 3. A nearly full phone may empty the store at any time. Then there is no number at all, and the page that plays
// writes the whole save anew.
// 4. A page that could not read the save never writes.
addToLibrary({
  $SaveStore__deps: ['$FS', '$MEMFS', '$PATH'],
  $SaveStore__postset: 'addOnPreRun(SaveStore.begin);',
  $SaveStore: {
    folder: '/save',
    // This log grows with every frame, and is meant for whoever watches this run.
    unkept: '/save/ServiceCalls.jsonl',
    blockSize: 4096,
    millisecondsBetween: 250,
    // In seconds: so long may the browser take to give the save.
    patience: 10,
    // In ms. A phone's store may fail once, above all after the battery has died.
    pausesBetweenTries: [1000, 3000],

    // Has another store, once the page has lost its own.
    frame: null,
    database: null,
    page: 0,
    hasClaimed: false,
    hasRead: false,
    hasStarted: false,
    // What the store holds. Null for a block that is on its way, or was refused.
    known: null,
    lastTransaction: null,
    lookedAt: 0,
    looks: 0,
    running: 0,
    // Most transactions end before the disk has them.
    isOnDisk: false,
    isDiskAwaited: false,
    refusedAt: 0,
    // True once another page, which was opened later, plays with this save.
    isTaken: false,

    begin() {
      SaveStore.known = new Map();
      // Two pages may open at once. A number that is only counted would begin anew in a store that was emptied.
      SaveStore.page = Date.now() + Math.random();
      // Without a page the game runs in a console, for a test.
      if (typeof document === 'undefined') return;
      SaveStore.forgetReplacedFiles();
      addRunDependency('save');
      let stopWaiting;
      const silence = new Promise((_, giveUp) => {
        stopWaiting = SaveStore.countWait(giveUp);
      });
      Promise.race([SaveStore.takeOver(SaveStore.pausesBetweenTries), silence]).catch(SaveStore.refuse).then(() => {
        stopWaiting();
        SaveStore.hasStarted = true;
        removeRunDependency('save');
      }).catch(Module['onFailure']);
    },

    // Emscripten keeps each file whose name another one has taken, for as long as the page is open.
    forgetReplacedFiles() {
      const operations = MEMFS.ops_table.dir.node;
      const {rename} = operations;
      operations.rename = (file, folder, name) => {
        const replaced = folder.contents[name];
        rename(file, folder, name);
        if (replaced) FS.destroyNode(replaced);
      };
    },

    // Tells the player once the browser has not answered for so long, or goes on with the copy that an app has. Only the
    // time in sight counts.
    countWait(giveUp) {
      let seconds = 0;
      const clock = setInterval(() => {
        if (document.hidden || ++seconds !== SaveStore.patience) return;
        if (window.app?.keptSave()) return giveUp(new Error('It does not answer'));
        Module['onSaveLate']?.(true);
      }, 1000);
      return () => {
        clearInterval(clock);
        if (seconds >= SaveStore.patience) Module['onSaveLate']?.(false);
      };
    },

    takeOver: async ([pause, ...later]) => {
      try {
        await SaveStore.tryToTakeOver();
      } catch (error) {
        SaveStore.disconnect();
        if (pause) await new Promise((end) => setTimeout(end, pause));
        if (!pause || SaveStore.hasStarted) throw error;
        await SaveStore.takeOver(later);
      }
    },

    tryToTakeOver: async () => {
      // A page that the browser loads in the background would take the save from the page that plays.
      await Module['untilSeen']();
      // A full store refuses this, but can be read.
      await SaveStore.claim().catch(SaveStore.refuse);
      await SaveStore.read();
      SaveStore.hasRead = true;
      // Some browsers ask the player, who has nothing to lose at his first start.
      if (SaveStore.known.size > 0) navigator.storage?.persist?.();
    },

    claim: async () => {
      const transaction = await SaveStore.transact('readwrite');
      const [earlier] = await SaveStore.answer(transaction.objectStore('pages').getAllKeys());
      // The clock has gone back since. A full store refuses what follows, but the number holds.
      if (earlier >= SaveStore.page) SaveStore.page = earlier + 1 + Math.random();
      SaveStore.leaveNumber(transaction);
      await SaveStore.end(transaction);
      SaveStore.hasClaimed = true;
    },

    leaveNumber(transaction) {
      const pages = transaction.objectStore('pages');
      pages.clear();
      pages.add(true, SaveStore.page);
    },

    read: async () => {
      const blocks = (await SaveStore.transact('readonly')).objectStore('blocks');
      const [keys, contents] =
          await Promise.all([SaveStore.answer(blocks.getAllKeys()), SaveStore.answer(blocks.getAll())]);
      if (SaveStore.hasStarted) throw new Error('The game goes on without it');
      for (const [i, key] of keys.entries()) {
        const file = key.slice(0, key.lastIndexOf('#'));
        FS.mkdirTree(PATH.dirname(file));
        FS.writeFile(file, contents[i], {flags: 'a'});
        SaveStore.known.set(key, contents[i]);
      }
    },

    transact: async (mode, options) => {
      SaveStore.database ??= await SaveStore.open();
      return SaveStore.database.transaction(['pages', 'blocks'], mode, options);
    },

    // An iPhone may end the store of a page that rests, and gives another one only to a new document.
    open: async () => {
      const {frame} = SaveStore;
      return SaveStore.connect().catch((error) => {
        if (!/Refresh the page/.test(error)) throw error;
        // Another look may have made a frame meanwhile.
        if (frame === SaveStore.frame) SaveStore.useNewFrame();
        return SaveStore.connect();
      });
    },

    useNewFrame() {
      const old = SaveStore.frame;
      // Another look may still wait for its answer there, and would do so for ever.
      setTimeout(() => old?.remove(), 1000);
      SaveStore.frame = document.createElement('iframe');
      SaveStore.frame.hidden = true;
      document.body.append(SaveStore.frame);
    },

    connect: async () => {
      const request = (SaveStore.frame?.contentWindow ?? window).indexedDB.open('Varnholt', 1);
      request.onupgradeneeded = () => {
        request.result.createObjectStore('pages', {autoIncrement: true});
        request.result.createObjectStore('blocks');
      };
      const database = await SaveStore.answer(request);
      database.onversionchange = ({newVersion}) => {
        SaveStore.disconnect();
        // A later version that keeps the save in another form has to wait until nobody uses this one. Without a version,
        // the store is only being emptied.
        if (newVersion) SaveStore.giveUp();
      };
      return database;
    },

    answer: (request) => new Promise((resolve, reject) => {
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    }),

    end(transaction) {
      const end = new Promise((resolve, reject) => {
        transaction.oncomplete = resolve;
        transaction.onabort = () => reject(transaction.error);
      });
      // Most often an answer before the end has failed as well, and whoever waited for that knows.
      end.catch(() => {});
      return end;
    },

    // Called at the end of each frame that went well.
    keep() {
      const isDue = performance.now() - SaveStore.lookedAt > SaveStore.millisecondsBetween;
      if (isDue && SaveStore.running === 0) SaveStore.keepNow();
    },

    // Ends when all is kept, or refused.
    keepNow: async () => {
      if (!SaveStore.hasRead || SaveStore.isTaken) return;
      SaveStore.lookedAt = performance.now();
      const look = ++SaveStore.looks;
      ++SaveStore.running;
      const changes = SaveStore.takeChanges();
      const all = new Map([...SaveStore.known, ...changes]);
      try {
        await SaveStore.write(changes, all).catch((error) => {
          // A later look has found all of this again, and must not be written over.
          if (SaveStore.refusedAt || look !== SaveStore.looks) throw error;
          // A phone may cut the connection of a page that rests, and the player may leave before the next frame.
          SaveStore.disconnect();
          return SaveStore.write(changes, all);
        });
        SaveStore.refusedAt = 0;
      } catch (error) {
        SaveStore.refuse(error);
      }
      --SaveStore.running;
    },

    takeChanges() {
      const changes = SaveStore.findChanges();
      for (const key of changes.keys()) SaveStore.known.set(key, null);
      return changes;
    },

    // The changed blocks by their keys. Null for a block that is no more.
    findChanges() {
      const changes = new Map();
      const gone = new Set(SaveStore.known.keys());
      for (const file of SaveStore.files(SaveStore.folder)) {
        // This is the file's content itself, not a copy.
        const content = MEMFS.getFileDataAsTypedArray(FS.lookupPath(file).node);
        // An empty file has an empty block.
        for (let start = 0; start === 0 || start < content.length; start += SaveStore.blockSize) {
          // In the order of their keys, blocks make up the file.
          const key = `${file}#${String(start).padStart(12, '0')}`;
          const block = content.subarray(start, start + SaveStore.blockSize);
          gone.delete(key);
          const known = SaveStore.known.get(key);
          if (!known || indexedDB.cmp(known, block) !== 0) changes.set(key, block.slice());
        }
      }
      for (const key of gone) changes.set(key, null);
      return changes;
    },

    // Whether the disk has all files as they are now. If not, the next transaction waits for the disk.
    isAllOnDisk() {
      SaveStore.isDiskAwaited = !SaveStore.isOnDisk || SaveStore.findChanges().size > 0;
      return !SaveStore.isDiskAwaited;
    },

    files: (folder) => FS.readdir(folder).filter((name) => !name.startsWith('.')).flatMap((name) => {
      const path = `${folder}/${name}`;
      if (FS.isDir(FS.stat(path).mode)) return SaveStore.files(path);
      return path === SaveStore.unkept ? [] : [path];
    }),

    // Writes the changes, or all blocks into a store that does not know this page.
    write: async (changes, all) => {
      const isForDisk = SaveStore.isDiskAwaited;
      if (changes.size === 0 && SaveStore.hasClaimed && !isForDisk) return;
      const transaction = SaveStore.lastTransaction =
          await SaveStore.transact('readwrite', isForDisk ? {durability: 'strict'} : {});
      const end = SaveStore.end(transaction);
      const [number] = await SaveStore.answer(transaction.objectStore('pages').getAllKeys());
      const isKnown = number === SaveStore.page;
      if (number > SaveStore.page) return SaveStore.giveUp();
      const blocks = transaction.objectStore('blocks');
      if (!isKnown) blocks.clear();
      // A transaction without changes would not wait for the disk.
      if (!isKnown || isForDisk) SaveStore.leaveNumber(transaction);
      for (const [key, block] of isKnown ? changes : all) {
        if (block) {
          blocks.put(block, key);
        } else {
          blocks.delete(key);
        }
      }
      await end;
      SaveStore.hasClaimed = true;
      // A later transaction has sent all of this again.
      if (transaction !== SaveStore.lastTransaction) return;
      SaveStore.isOnDisk = isForDisk;
      SaveStore.isDiskAwaited = false;
      for (const [key, block] of changes) {
        if (block) {
          SaveStore.known.set(key, block);
        } else {
          SaveStore.known.delete(key);
        }
      }
    },

    refuse(error) {
      if (!SaveStore.refusedAt) err(`The browser does not keep the save: ${error}`);
      SaveStore.refusedAt ||= performance.now();
      SaveStore.disconnect();
    },

    // The next transaction connects anew.
    disconnect() {
      SaveStore.database?.close();
      SaveStore.database = null;
    },

    giveUp() {
      if (!SaveStore.isTaken) Module['onSaveTaken']?.();
      SaveStore.isTaken = true;
    },

    secondsRefused: () => SaveStore.refusedAt && (performance.now() - SaveStore.refusedAt) / 1000,
  },
});
