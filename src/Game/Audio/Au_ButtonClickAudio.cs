namespace Korvu.Game.Audio;

/// <summary>The sound of a button.</summary>
public sealed class Au_ButtonClickAudio : Component
{
    public enum SoundEffects { UI_In = 0, UI_Out = 1, UI_Play = 2, UI_Confirm = 3, UI_Tick = 4, UI_Cancel = 5 }

    public string atkString = "";

    /// <summary>Whether it uses the sounds that all buttons share.</summary>
    public bool useGeneric = true;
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
