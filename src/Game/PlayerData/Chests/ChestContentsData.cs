namespace Korvu.Game.PlayerData;

/// <summary>The contents of a chest: some cards, and an amount of Zozove (money) between two limits.</summary>
public readonly struct ChestContentsData(float minZozove, float maxZozove, int cards)
{
    public readonly Vector2 zozoveChance = new(minZozove, maxZozove);
    public readonly float cardsInChest = cards;
}
