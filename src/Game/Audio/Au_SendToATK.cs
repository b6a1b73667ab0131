namespace Korvu.Game.Audio;

/// <summary>Plays a sound when the component starts. Currently unused.</summary>
public sealed class Au_SendToATK : Component
{
    public string atkString = "";
    public bool sendDebug;

    protected override void Start()
    {
        World.Audio.Play(atkString);
        if (sendDebug)
            Engine.Diagnostics.Log.Info(atkString + " was told to play");
    }
}
