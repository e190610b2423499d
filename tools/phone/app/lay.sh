#!/usr/bin/env bash
# Fills a folder with what makes an Android app out of Java. Debian 11 is the last one that has it.
set -eu
. "$(dirname "$0")/../fetch.sh"
cd "$1"

fetch "deb bullseye" download dalvik-exchange libandroid-23-java ||
  unavailable "Two packages of Debian 11 cannot be downloaded: dalvik-exchange and libandroid-23-java."
for package in *.deb; do
  dpkg-deb --extract "$package" unpacked
done
mv unpacked/usr/share/java/com.android.dx-*.jar dx.jar
mv unpacked/usr/share/java/com.android.android-23.jar android.jar
rm -r unpacked apt ./*.deb
