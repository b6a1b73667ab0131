using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content;

/// <summary>
/// A card set in the tables that designers edit. It groups cards, such as the cards of a trait or of a discipline.
/// </summary>
public class CardSetRow
{
    public int id;
    public CardSetSimpleEnum kind = CardSetSimpleEnum.Trait;

    /// <summary>
    /// For traits, the part of a Korvu's look that the trait changes, such as Fur or Eyes (see
    /// <see cref="AttributeTraits"/>). Otherwise empty.
    /// </summary>
    public string category = "";

    /// <summary>Other tables refer to the set by this name.</summary>
    public string name = "";
    public KorvuRarityEnum rarity;

    /// <summary>A note for designers: how the cards of this set are played.</summary>
    public string style = "";

    /// <summary>The colour of the cards' frames, as #RRGGBB.</summary>
    public string frame = "";

    /// <summary>The colour of the light in the cards' pictures, as #RRGGBB.</summary>
    public string glow = "";

    /// <summary>The main colour of the icon shown in place of a card's picture.</summary>
    public string figure = "";

    /// <summary>The name of an icon that decorates the cards.</summary>
    public string motif = "";

    public CardSound sound;

    public CardSetLook ToCardSetLook() => new(frame, glow, figure, motif, sound);

    public CardSet ToRecord() => new()
    {
        currentId = id,
        cardSetSimpleEnum = kind,
        traitRarity = rarity,
        uniqueName = kind == CardSetSimpleEnum.Trait ? $"Trait_{category}_{name}" : name,
        type = kind == CardSetSimpleEnum.Trait ? category : kind.ToString(),
        name = name,
        locName = $"CardSetNameID_{id}",
        locDescription = kind == CardSetSimpleEnum.Discipline ? $"CardSetDescID_{id}" : "",
    };
}
