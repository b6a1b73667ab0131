using Korvu.Gameplay;
using Korvu.Records.Backend;
using Varnkit;

namespace Korvu.Records.Content;

/// <summary>A card as designers write it.</summary>
public class CardRow
{
    public int id;
    public string name = "";

    /// <summary>The name of the card's set.</summary>
    public string set = "";
    public GameEnums.CardTypesEnum type;
    public GameEnums.CardRarityEnum rarity;

    public int cost;
    public int attack;

    /// <summary>For a weapon, this is its durability. Spells have neither attack nor life.</summary>
    public int life;
    public List<GameEnums.CardPassivesEnum> keywords = [];
    public List<AbilityRow> abilities = [];

    /// <summary>How many copies a deck may contain. Standard and gold copies count together.</summary>
    public int maxCopies = 2;

    /// <summary>Whether players get the card together with its discipline.</summary>
    public bool starter;

    /// <summary>The name of the icon that stands for the card where its picture is not shown.</summary>
    public string icon = "";
    public string background = "";
    public CardPictureRow picture = new();
    public CardVisuals visuals = new();

    /// <summary>
    /// Automatic decks are filled with the cards of priority 1 first, then 2 and so on. Cards of priority 0 come last.
    /// </summary>
    public int priority;

    /// <summary>Returns the card's rules, in the format of the server's catalogue.</summary>
    public PlayfabDataClasses.PlayfabCardData ToCatalogueData(CardType cardType, CardSet cardSet) => new()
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
        abilityData = abilities.ConvertAll(ability => ability.ToAbilityData()),
        baseDisciplineCard = starter,
    };

    /// <summary>Returns the data that only the game needs, such as texts and pictures.</summary>
    public LocalCardData ToLocalData() => new()
    {
        currentID = id,
        name = name,
        locName = $"CardNameID_{id}",
        locDescription = $"CardDescID_{id}",
        cardPortrait = icon,
        cardBackGroundImage = background,
        visuals = visuals,

        // Card faces show no text if the description is empty.
        description = abilities.Count > 0 ? $"CardDescID_{id}" : "",
    };
}
