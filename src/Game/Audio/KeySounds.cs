using Korvu.Engine.Inputs;
using static Korvu.Game.Audio.Au_ButtonClickAudio;

namespace Korvu.Game.Audio;

/// <summary>Plays a sound for every button, even if its action has none.</summary>
sealed class KeySounds : Component
{
    int lastHeard;

    protected override void OnCreate()
    {
        World.Audio.Played += Hear;
        World.Pointer.Answered += Answer;
    }

    protected override void OnDestroy()
    {
        World.Audio.Played -= Hear;
        World.Pointer.Answered -= Answer;
    }

    void Hear(string item, string? caller) => lastHeard = World.Clock.Frame;

    void Answer(Selectable key)
    {
        if (lastHeard != World.Clock.Frame)
            World.Audio.Play($"{SoundOf(key)}");
    }

    /// <summary>There is one sound for continuing, one for closing, and one for all other buttons.</summary>
    static SoundEffects SoundOf(Selectable key)
    {
        var strikes = key.Object.AllInChildren<Shortcut>(includeInactive: true)
            .Where(shortcut => shortcut.Object == key.Object).Select(static shortcut => shortcut.Key).ToList();
        return strikes.Contains(Key.Enter) ? SoundEffects.UI_Confirm
            : strikes.Contains(Key.Escape) ? SoundEffects.UI_Cancel : SoundEffects.UI_Tick;
    }
}
