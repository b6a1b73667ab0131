namespace Korvu.Gameplay;

/// <summary>What a card costs: an amount of one of the player's stats, such as Mana.</summary>
public class PayResourceCost : Cost
{
    public int statId;
    public int value;
}
