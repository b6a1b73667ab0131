namespace Korvu.Cards;

/// <summary>The frame of a fighter on the board. Guardians have a shield, tough fighters a steel stand.</summary>
public enum OverrideFrame { None = -1, Guardian = 0, Tough = 1, ToughGuardian = 2 }
