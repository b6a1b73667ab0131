namespace Korvu.Cards;

/// <summary>The frame of a fighter on the board, which shows the keywords Guardian and Tough.</summary>
public enum OverrideFrame { None = -1, Guardian = 0, Tough = 1, ToughGuardian = 2 }
