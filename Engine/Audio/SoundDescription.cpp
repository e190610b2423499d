/*
 * Names the fields of the voice, track and sound records for the Description() that each of them
 * declares.
 */
#include "Engine/Audio/SoundDescription.h"

namespace Engine {

DESCRIBE(SoundVoice, Wave, Pitch, Volume, Start, Pan, IsHeld, BendRatio, BendDepth, LowPass, HighPass,
         Resonance, Count, SpreadSeconds, SpreadSemitones);
DESCRIBE(SoundTrack, Instrument, Volume, Pan, Step, Notes);
DESCRIBE(SoundDescription, Voices, BeatsPerMinute, Instruments, Tracks, Room, RoomSeconds, Volume, IsLoop);

}  // namespace Engine
