namespace Korvu.Game.Audio;

/// <summary>Plays an item each time that its object appears.</summary>
public sealed class Au_SentToATK_OnEnable : Component
{
    public string atkString = "";
    public bool sendDebug;

    protected override void OnEnable()
    {
        World.Audio.Play(atkString);
        if (sendDebug)
            Engine.Diagnostics.Log.Info(atkString + " was told to play");
    }
}
