namespace Korvu.Game.Creatures;

/// <summary>What a face shows in place of the mouth and the eyes that its traits gave it.</summary>
public enum Mood { Own, Hurt, Sad, Shouting, Effort, Joy, Singing }
