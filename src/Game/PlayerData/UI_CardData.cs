namespace Korvu.Game.PlayerData;

/// <summary>What there is to show of a card. Made new for each request, so whoever asks may change it.</summary>
public sealed class UI_CardData
{
    public required Card Card;
    public string Name = "";
    public CardType? Type;
    public CardSet? Set;
    public CardRarity? Rarity;
    public int ManaCost;

    /// <summary>Empty for a card that does nothing by itself.</summary>
    public string BodyText = "";

    /// <summary>The keys of its picture and of the ground behind it.</summary>
    public string ImageString = "";
    public string backgroundString = "";
    public int Attack;
    public int Life;
    public List<Passive> Keywords = [];

    public string GetKeywordsString() => string.Join(", ", Keywords.Select(keyword => keyword.name));
}
