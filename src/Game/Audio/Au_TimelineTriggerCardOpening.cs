namespace Korvu.Game.Audio;

/// <summary>Plays the sounds when a chest or a card pack is opened.</summary>
public sealed class Au_TimelineTriggerCardOpening : Component
{
    /// <summary>A <c>ChestRarityEnum</c> or <c>CardPackRarityEnum</c> value.</summary>
    public int rarity;

    public void TriggerSignalProcess(string atkString) =>
        World.Audio.Play(atkString + rarity switch { 2 => "_Foil", 1 => "_Rare", _ => "_Common" });

    public void ResetSequence(string atkString) => World.Audio.Find(atkString)?.ResetSequence();
}
