namespace Korvu.Game.PlayerData;

/// <summary>The possible contents of a chest: a range of Zozove and a number of cards.</summary>
public readonly struct ChestContentsData(float minZozove, float maxZozove, int cards)
{
    public readonly Vector2 zozoveChance = new(minZozove, maxZozove);
    public readonly float cardsInChest = cards;
}
