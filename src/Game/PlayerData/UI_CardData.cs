namespace Korvu.Game.PlayerData;

/// <summary>
/// The data that screens show of a card. Each request creates a new instance, so the caller can change it.
/// </summary>
public sealed class UI_CardData
{
    public required Card Card;
    public string Name = "";
    public CardType? Type;
    public CardSet? Set;
    public CardRarity? Rarity;
    public int ManaCost;

    /// <summary>Empty if the card has no abilities.</summary>
    public string BodyText = "";

    /// <summary>The keys of the pictures of the card and of its background.</summary>
    public string ImageString = "";
    public string backgroundString = "";
    public int Attack;
    public int Life;
    public List<Passive> Keywords = [];

    public string GetKeywordsString() => string.Join(", ", Keywords.Select(keyword => keyword.name));
}
