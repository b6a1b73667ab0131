namespace Korvu.Game.PlayerData;

/// <summary>What screens show of a card.</summary>
public sealed class UI_CardData
{
    public required Card Card;
    public string Name = "";
    public CardType? Type;
    public CardSet? Set;
    public CardRarity? Rarity;
    public int ManaCost;

    /// <summary>The description of the abilities. Empty if the card has none.</summary>
    public string BodyText = "";

    /// <summary>The names of two icons: one for the card, and one for its background.</summary>
    public string ImageString = "";
    public string backgroundString = "";

    public int Attack;
    public int Life;
    public List<Passive> Keywords = [];

    public string GetKeywordsString() => string.Join(", ", Keywords.Select(keyword => keyword.name));
}
