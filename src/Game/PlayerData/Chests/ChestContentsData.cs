namespace Korvu.Game.PlayerData;

public readonly struct ChestContentsData(float minZozove, float maxZozove, int cards)
{
    /// <summary>The smallest and the largest amount of Zozove in the chest.</summary>
    public readonly Vector2 zozoveChance = new(minZozove, maxZozove);
    public readonly float cardsInChest = cards;
}
