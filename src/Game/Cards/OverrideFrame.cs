namespace Korvu.Cards;

/// <summary>The frame of a card on the board. It shows how the fighter is protected.</summary>
public enum OverrideFrame { None = -1, Guardian = 0, Tough = 1, ToughGuardian = 2 }
