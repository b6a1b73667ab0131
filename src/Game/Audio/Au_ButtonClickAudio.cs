namespace Korvu.Game.Audio;

/// <summary>Plays a sound when its button is clicked.</summary>
public sealed class Au_ButtonClickAudio : Component
{
    public enum SoundEffects { UI_In = 0, UI_Out = 1, UI_Play = 2, UI_Confirm = 3, UI_Tick = 4, UI_Cancel = 5 }

    /// <summary>The id of a sound that belongs to this button only.</summary>
    public string atkString = "";

    /// <summary>Whether the button plays <see cref="sfx"/> instead of <see cref="atkString"/>.</summary>
    public bool useGeneric = true;

    /// <summary>Whether the button plays <see cref="atkString"/> as well.</summary>
    public bool additionalSpecificSound;
    public SoundEffects sfx;

    protected override void OnEnable()
    {
        var button = Get<Button>()!;
        button.OnClick -= PlayClick;
        button.OnClick += PlayClick;
    }

    void PlayClick()
    {
        World.Audio.Play(useGeneric ? sfx.ToString() : atkString);
        if (additionalSpecificSound)
            World.Audio.Play(atkString);
    }
}
