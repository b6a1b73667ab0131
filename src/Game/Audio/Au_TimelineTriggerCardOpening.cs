namespace Korvu.Game.Audio;

/// <summary>Plays the sounds of a chest or a pack of cards that is being opened.</summary>
public sealed class Au_TimelineTriggerCardOpening : Component
{
    /// <summary>The value of a <c>ChestRarityEnum</c> or a <c>CardPackRarityEnum</c>.</summary>
    public int rarity;

    public void TriggerSignalProcess(string atkString) =>
        World.Audio.Play(atkString + rarity switch { 2 => "_Foil", 1 => "_Rare", _ => "_Common" });

    /// <summary>Makes the first recording of a sound the next one to be played.</summary>
    public void ResetSequence(string atkString) => World.Audio.Find(atkString)?.ResetSequence();
}
