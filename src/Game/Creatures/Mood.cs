namespace Korvu.Game.Creatures;

/// <summary>
/// A facial expression that replaces the eyes and the mouth of the traits. Own shows the traits themselves.
/// </summary>
public enum Mood { Own, Hurt, Sad, Shouting, Effort, Joy, Singing }
