namespace Korvu.Rules.Tests;

static class CardValues
{
    public static int Attack(this RuntimeCard card) => card.namedStats[CardStatsEnum.Attack].effectiveValue;

    public static int Life(this RuntimeCard card) => card.namedStats[CardStatsEnum.Life].effectiveValue;

    public static int Life(this PlayerInfo player) => player.namedStats[PlayerStatsEnum.Life].effectiveValue;

    public static int Armor(this PlayerInfo player) => player.namedStats[PlayerStatsEnum.Armor].effectiveValue;

    public static int Mana(this PlayerInfo player) => player.namedStats[PlayerStatsEnum.Mana].effectiveValue;

    public static List<RuntimeCard> Cards(this PlayerInfo player, GameZonesEnum zone) => player.namedZones[zone].cards;

    /// <summary>The card with the numbers that fight: "2/3".</summary>
    public static string Numbers(this RuntimeCard card) => $"{card.Attack()}/{card.Life()}";
}
