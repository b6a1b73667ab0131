using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>
/// A card as designers write it. The record in the catalogue and the game's own data are both created from it.
/// </summary>
public class CardRow
{
    public int id;
    public string name = "";

    /// <summary>The name of its card set.</summary>
    public string set = "";
    public GameEnums.CardTypesEnum type;
    public GameEnums.CardRarityEnum rarity;

    public int cost;
    public int attack;

    /// <summary>For a weapon, this is its durability. Spells have neither attack nor life.</summary>
    public int life;
    public List<GameEnums.CardPassivesEnum> keywords = [];
    public List<AbilityRow> abilities = [];

    /// <summary>The maximum number of copies in a deck, standard and gold together.</summary>
    public int maxCopies = 2;

    /// <summary>Whether it is a starting card of its discipline.</summary>
    public bool starter;

    /// <summary>The name of the icon with the card's silhouette.</summary>
    public string icon = "";
    public string background = "";
    public CardPictureRow picture = new();
    public CardVisuals visuals = new();

    /// <summary>
    /// The order in which cards are added to automatic decks, beginning with 1. 0 means no preference.
    /// </summary>
    public int priority;

    public PlayfabDataClasses.PlayfabCardData ToCatalogue(CardType cardType, CardSet cardSet) => new()
    {
        currentId = id,
        cardTypeId = cardType.currentId,
        cardSetID = cardSet.currentId,
        cardRarityID = (int)rarity,
        maxCopies = maxCopies,
        costs = [new() { statId = (int)GameEnums.PlayerStatsEnum.Mana, value = cost }],
        keywords = keywords.ConvertAll(keyword => (int)keyword),
        stats = cardType.stats.ConvertAll(stat => new PlayfabDataClasses.PlayfabCardData.Stat
        {
            statId = stat.currentId,
            originalValue = stat.cardStatType == GameEnums.CardStatsEnum.Attack ? attack : life,
            minValue = stat.minValue,
            maxValue = stat.maxValue,
            baseZero = stat.baseZero,
        }),
        abilityData = abilities.ConvertAll(ability => ability.ToRecord()),
        baseDisciplineCard = starter,
    };

    public LocalCardData ToLocal() => new()
    {
        currentID = id,
        name = name,
        locName = $"CardNameID_{id}",
        locDescription = $"CardDescID_{id}",
        cardPortrait = icon,
        cardBackGroundImage = background,
        visuals = visuals,

        // Card faces only show the text of cards that have a description.
        description = abilities.Count > 0 ? $"CardDescID_{id}" : "",
    };
}
