namespace Korvu.Game.Creatures;

/// <summary>A facial expression of a Korvu.</summary>
public enum Mood { None, Hurt, Sad, Shouting, Effort, Joy, Singing }
