namespace Korvu.Game.Creatures;

/// <summary>A facial expression. With <c>None</c>, the creature shows its normal face.</summary>
public enum Mood { None, Hurt, Sad, Shouting, Effort, Joy, Singing }
