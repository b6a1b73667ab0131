namespace Korvu.Game.Creatures;

/// <summary>
/// A facial expression that replaces the eyes and the mouth of the traits. With None, the creature shows its traits.
/// </summary>
public enum Mood { None, Hurt, Sad, Shouting, Effort, Joy, Singing }
