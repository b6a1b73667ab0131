using Korvu.Engine.Inputs;
using static Korvu.Game.Audio.Au_ButtonClickAudio;

namespace Korvu.Game.Audio;

/// <summary>Plays a sound when a button is pressed, unless the button's action already plays one.</summary>
sealed class ButtonSounds : Component
{
    int lastSoundFrame;

    protected override void OnCreate()
    {
        World.Audio.Played += OnSoundPlayed;
        World.Pointer.WidgetActivated += OnPressed;
    }

    protected override void OnDestroy()
    {
        World.Audio.Played -= OnSoundPlayed;
        World.Pointer.WidgetActivated -= OnPressed;
    }

    void OnSoundPlayed(string soundId, string? caller) => lastSoundFrame = World.Clock.Frame;

    void OnPressed(Selectable button)
    {
        if (lastSoundFrame != World.Clock.Frame)
            World.Audio.Play($"{GetSound(button)}");
    }

    /// <summary>Buttons that can also be pressed with Enter or Escape have their own sounds.</summary>
    static SoundEffects GetSound(Selectable button)
    {
        var keys = button.Object.GetAllInChildren<Shortcut>(includeInactive: true)
            .Where(shortcut => shortcut.Object == button.Object).Select(static shortcut => shortcut.Key).ToList();
        return keys.Contains(Key.Enter) ? SoundEffects.UI_Confirm
            : keys.Contains(Key.Escape) ? SoundEffects.UI_Cancel : SoundEffects.UI_Tick;
    }
}
