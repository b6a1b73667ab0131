namespace Korvu.Game.PlayerData;

/// <summary>The data that screens need to show a card.</summary>
public sealed class UI_CardData
{
    public required Card Card;
    public string Name = "";
    public CardType? Type;
    public CardSet? Set;
    public CardRarity? Rarity;
    public int ManaCost;

    /// <summary>The id of the text that describes the card's abilities, or empty.</summary>
    public string BodyText = "";

    /// <summary>The name of the card's icon.</summary>
    public string ImageString = "";

    /// <summary>The name of the card's icon if <see cref="ImageString"/> is empty.</summary>
    public string backgroundString = "";

    public int Attack;
    public int Life;
    public List<Passive> Keywords = [];

    public string GetKeywordsString() => string.Join(", ", Keywords.Select(keyword => keyword.name));
}
