using Korvu.Records.Tables;
using Varnkit;
using static Korvu.Records.GameEnums;

namespace Korvu.Records.Content;

/// <summary>A card set as designers write it.</summary>
public class CardSetRow
{
    public int id;
    public CardSetSimpleEnum kind = CardSetSimpleEnum.Trait;

    /// <summary>A trait's category: Fur, Eyes, Mouth, Clothes, Headwear or Accessory.</summary>
    public string category = "";

    /// <summary>Unique among all sets. For a trait, this is also its name in the tables of creatures.</summary>
    public string name = "";
    public KorvuRarityEnum rarity;

    /// <summary>
    /// How the cards of this set are played, in one sentence. Designers read it before they add a card.
    /// </summary>
    public string style = "";

    /// <summary>
    /// Colours as #RRGGBB: of the card's frame, of the light in its picture, and of the figure in it.
    /// </summary>
    public string frame = "";
    public string glow = "";
    public string figure = "";

    /// <summary>The name of the icon that decorates the picture.</summary>
    public string motif = "";

    /// <summary>The sound of the cards when they are played and when they hit.</summary>
    public CardSound sound;

    public CardSetLook ToLook() => new(frame, glow, figure, motif, sound);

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
