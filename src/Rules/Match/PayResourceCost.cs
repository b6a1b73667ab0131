namespace Korvu.Gameplay;

/// <summary>The price of a card, paid from one of the player's stats, such as Mana.</summary>
public class PayResourceCost : Cost
{
    public int statId;
    public int value;
}
