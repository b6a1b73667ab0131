namespace Korvu.Game.Audio;

/// <summary>Plays a sound once, when its object is created. Currently unused.</summary>
public sealed class Au_SendToATK : Component
{
    /// <summary>The id of the sound.</summary>
    public string atkString = "";

    /// <summary>Whether to write to the log when the sound is played.</summary>
    public bool sendDebug;

    protected override void Start()
    {
        World.Audio.Play(atkString);
        if (sendDebug)
            Engine.Diagnostics.Log.Info(atkString + " was told to play");
    }
}
