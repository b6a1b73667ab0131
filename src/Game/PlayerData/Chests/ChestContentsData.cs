namespace Korvu.Game.PlayerData;

/// <summary>What a chest of a kind may hold: from so much Zozove to so much, and this many cards.</summary>
public readonly struct ChestContentsData(float leastZozove, float mostZozove, int cards)
{
    public readonly Vector2 zozoveChance = new(leastZozove, mostZozove);
    public readonly float cardsInChest = cards;
}
