namespace Korvu.Game.Audio;

/// <summary>Gives the opening of a chest or a pack the sound of its rarity.</summary>
public sealed class Au_TimelineTriggerCardOpening : Component
{
    /// <summary>0 is common, 1 rare and 2 foil.</summary>
    public int rarity;

    public void TriggerSignalProcess(string atkString) =>
        World.Audio.Play(atkString + rarity switch { 2 => "_Foil", 1 => "_Rare", _ => "_Common" });

    /// <summary>Lets the item's sounds begin with the first one again.</summary>
    public void ResetSequence(string atkString) => World.Audio.Find(atkString)?.ResetSequence();
}
