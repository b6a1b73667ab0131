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

    /// <summary>The id of the text that describes the abilities. Empty if the card has none.</summary>
    public string BodyText = "";

    /// <summary>The name of the icon that stands for the card where its picture is not shown.</summary>
    public string ImageString = "";

    /// <summary>The name of another icon, for cards whose <see cref="ImageString"/> is empty.</summary>
    public string backgroundString = "";

    public int Attack;
    public int Life;
    public List<Passive> Keywords = [];

    public string GetKeywordsString() => string.Join(", ", Keywords.Select(keyword => keyword.name));
}
