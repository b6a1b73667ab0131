namespace Korvu.Game.Audio;

/// <summary>Plays a sound each time its object is activated.</summary>
public sealed class Au_SentToATK_OnEnable : Component
{
    /// <summary>The id of the sound.</summary>
    public string atkString = "";

    public bool sendDebug;

    protected override void OnEnable()
    {
        World.Audio.Play(atkString);
        if (sendDebug)
            Engine.Diagnostics.Log.Info(atkString + " was told to play");
    }
}
