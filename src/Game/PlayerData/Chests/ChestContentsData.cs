/*
 * Holds a chest's lower and upper Zozove bounds as X and Y, and its number of cards.
 */
namespace Korvu.Game.PlayerData;

public readonly struct ChestContentsData(float minZozove, float maxZozove, int cards)
{
    public readonly Vector2 zozoveChance = new(minZozove, maxZozove);
    public readonly float cardsInChest = cards;
}
