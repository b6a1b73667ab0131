/*
 * Plays a shared sound or the button's own one on each click, and the own one in addition if
 * additionalSpecificSound is set.
 */
namespace Korvu.Game.Audio;

public sealed class Au_ButtonClickAudio : Component
{
    /// <summary>
    /// The member names serve as sound ids through ToString, so renaming one changes which sound is
    /// requested.
    /// </summary>
    public enum SoundEffects { UI_In = 0, UI_Out = 1, UI_Play = 2, UI_Confirm = 3, UI_Tick = 4, UI_Cancel = 5 }

    /// <summary>The id of a sound that belongs to this button only.</summary>
    public string atkString = "";

    public bool useGeneric = true;
    public bool additionalSpecificSound;
    public SoundEffects sfx;

    protected override void OnEnable()
    {
        var button = Get<Button>()!;
        // Removing the handler first keeps a single subscription when the component is enabled
        // again; otherwise one click would play the sounds several times.
        button.OnClick -= PlaySounds;
        button.OnClick += PlaySounds;
    }

    void PlaySounds()
    {
        World.Audio.Play(useGeneric ? sfx.ToString() : atkString);
        if (additionalSpecificSound)
            World.Audio.Play(atkString);
    }
}
