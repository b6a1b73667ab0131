namespace Korvu.Game.Audio;

/// <summary>Plays the sounds for opening a chest or a pack, depending on its rarity.</summary>
public sealed class Au_TimelineTriggerCardOpening : Component
{
    /// <summary>0 is common, 1 rare and 2 gold.</summary>
    public int rarity;

    public void TriggerSignalProcess(string atkString) =>
        World.Audio.Play(atkString + rarity switch { 2 => "_Foil", 1 => "_Rare", _ => "_Common" });

    /// <summary>Lets the next sound start again with its first recording.</summary>
    public void ResetSequence(string atkString) => World.Audio.Find(atkString)?.ResetSequence();
}
