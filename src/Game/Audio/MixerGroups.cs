/*
 * Creates the mixer groups that carry effects and exposes their settings as named mixer
 * parameters. AddEffects prepares the spell group and one group for each name in DisciplineAudio.
 * AddSpellSound sends a card's spell sound to the spell group, which both methods request by the
 * same name and parent.
 */
using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>The mixer's groups that have effects.</summary>
static class MixerGroups
{
    public const string SpellGroupName = "Spells";

    public static void AddEffects(AudioPlayer audio)
    {
        var spellEcho = audio.GetOrAddGroup(SpellGroupName, parent: "Sfx").Add(new Echo());
        audio.Mixer.AddParameter("WetMixEcho", value => spellEcho.Volume = value);

        foreach (var disciplineName in Enum.GetNames<DisciplineAudio>())
        {
            var group = audio.GetOrAddGroup(disciplineName, parent: "Sfx");
            var (echo, filter) = (group.Add(new Echo(delaySeconds: 0.19f)), group.Add(new LowPass()));
            // The suffix selects the setting: _0 is the echo's volume, _1 the filter's cutoff and
            // _2 the group's pitch. Renaming a member of DisciplineAudio renames its group and
            // these parameters too.
            audio.Mixer.AddParameter(disciplineName + "_0", value => echo.Volume = value);
            audio.Mixer.AddParameter(disciplineName + "_1", value => filter.Cutoff = value);
            audio.Mixer.AddParameter(disciplineName + "_2", value => group.PitchFactor = value);
        }
    }

    public static void AddSpellSound(SceneObject card) => card.Add<Au_SpellCard>(spellSound =>
        // Au_SpellCard chooses one of eight groups, so it gets the same group eight times.
        spellSound.audioMixerGroup = [.. Enumerable.Repeat(
            card.Scene.World.Audio.GetOrAddGroup(SpellGroupName, parent: "Sfx"), 8)]);
}
