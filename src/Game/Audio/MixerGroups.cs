using Korvu.Engine.Audio;

namespace Korvu.Game.Audio;

/// <summary>The groups of the mixer that have effects.</summary>
static class MixerGroups
{
    public const string Spells = "Spells";

    /// <summary>Creates the groups. <see cref="Mixer.SetFloat"/> can then change their effects.</summary>
    public static void AddEffects(AudioPlayer audio)
    {
        var spellEcho = audio.GetOrAddCategory(Spells, parent: "Sfx").Add(new Echo());
        audio.Mixer.Expose("WetMixEcho", value => spellEcho.Volume = value);

        foreach (var discipline in Enum.GetNames<DisciplineAudio>())
        {
            var group = audio.GetOrAddCategory(discipline, parent: "Sfx");
            var (echo, filter) = (group.Add(new Echo(0.19f)), group.Add(new LowPass()));
            audio.Mixer.Expose(discipline + "_0", value => echo.Volume = value);
            audio.Mixer.Expose(discipline + "_1", value => filter.Cutoff = value);
            audio.Mixer.Expose(discipline + "_2", value => group.Pitch = value);
        }
    }

    /// <summary>
    /// Adds an echo to the sounds of a spell card. <see cref="Au_SpellCard"/> needs eight groups, which may all be the
    /// same.
    /// </summary>
    public static void AddEcho(SceneObject card) => card.Add<Au_SpellCard>(spell =>
        spell.audioMixerGroup = [.. Enumerable.Repeat(
            card.Scene.World.Audio.GetOrAddCategory(Spells, parent: "Sfx"), 8)]);
}
