namespace Korvu.Gameplay;

/// <summary>A cost in a stat of the player, such as Mana.</summary>
public class PayResourceCost : Cost
{
    public int statId;
    public int value;
}
