namespace Korvu.Cards;

/// <summary>How the frame of a card on the board is shaped, which tells what protects the fighter.</summary>
public enum OverrideFrame { None = -1, Guardian = 0, Tough = 1, ToughGuardian = 2 }
