namespace Korvu.Cards;

/// <summary>How a fighter on the board is protected. A shield and a steel stand show it.</summary>
public enum OverrideFrame { None = -1, Guardian = 0, Tough = 1, ToughGuardian = 2 }
