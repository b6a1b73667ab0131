/*
 * Notes the frame of the latest sound and, when a widget is clicked, plays a default sound only if
 * none was played in that frame. This relies on the widget's own action running before
 * WidgetClicked is raised.
 */
using Korvu.Engine.Inputs;
using static Korvu.Game.Audio.Au_ButtonClickAudio;

namespace Korvu.Game.Audio;

/// <summary>Plays a sound for each pressed button or toggle, unless its action has just played one.</summary>
sealed class ButtonSounds : Component
{
    int lastSoundFrame;

    protected override void OnCreate()
    {
        World.Audio.Played += OnSoundPlayed;
        World.Pointer.WidgetClicked += OnWidgetClicked;
    }

    protected override void OnDestroy()
    {
        World.Audio.Played -= OnSoundPlayed;
        World.Pointer.WidgetClicked -= OnWidgetClicked;
    }

    void OnSoundPlayed(string soundId, string? caller) => lastSoundFrame = World.Clock.FrameNumber;

    void OnWidgetClicked(Selectable widget)
    {
        // The name of the enum member is the sound id, for example UI_Tick.
        if (lastSoundFrame != World.Clock.FrameNumber)
            World.Audio.Play($"{GetSound(widget)}");
    }

    static SoundEffects GetSound(Selectable widget)
    {
        // Shortcuts on child objects are dropped, as they belong to other widgets. If a widget has
        // both keys, Enter wins over Escape.
        var shortcutKeys = widget.Object.GetAllInChildren<Shortcut>(includeInactive: true)
            .Where(shortcut => shortcut.Object == widget.Object).Select(static shortcut => shortcut.Key).ToList();
        return shortcutKeys.Contains(Key.Enter) ? SoundEffects.UI_Confirm
            : shortcutKeys.Contains(Key.Escape) ? SoundEffects.UI_Cancel : SoundEffects.UI_Tick;
    }
}
