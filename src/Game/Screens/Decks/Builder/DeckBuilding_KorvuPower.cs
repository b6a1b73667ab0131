/*
 * Builds and fills the tile of one power: its icon, cost, name and description, and a glow that
 * marks the chosen one. AddTo creates the parts on a given cell, and Refresh fills them from a
 * power's data, so the same tile can later show another power. The trait displays aren't built
 * here: the creator of a tile may assign traitDisplays, as the info overlay does, and Refresh
 * fills them when it gets a Korvu id.
 */
using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Decks;

/// <summary>A tile for a power that the player can choose for the deck.</summary>
public sealed class DeckBuilding_KorvuPower : DeckBuilding_CardBase
{
    public static readonly Vector2 Size = new(258, 510);

    /// <summary>
    /// Starts as an empty item, so that KorvuPowerData isn't null before the first Refresh.
    /// </summary>
    FullKorvuPowerItem m_korvuPowerData = new();
    bool m_isSelected;
    Image m_powerIcon = null!;
    SceneObject m_selectionHighlight = null!;
    UILocLabelTextMesh m_Description = null!, m_ManaCost = null!;

    public FullKorvuPowerItem KorvuPowerData => m_korvuPowerData;

    public bool IsSelected => m_isSelected;

    public PF_TraitDisplay[] traitDisplays { get; set; } = [];

    internal static DeckBuilding_KorvuPower AddTo(SceneObject cell)
    {
        var selectionGlow = cell.AddCustomPainting(ShelfPainter.PaintGlow, overhang: 60, "Highlight");
        selectionGlow.Area.Fill(left: 5, right: 5);
        var paper = cell.AddPaper();
        paper.Area.Fill(left: 5, right: 5);
        return cell.Add<DeckBuilding_KorvuPower>(tile =>
        {
            tile.m_selectionHighlight = selectionGlow.Object;
            var powerDisc = paper.Object.AddCustomPainting(DeckEmblems.PaintPowerDisc, overhang: 14, "Medal");
            powerDisc.Area.Place(new(0.5f, 1), new(0, -18), new(146, 146));
            tile.m_powerIcon = powerDisc.Object.AddIcon("fireball");
            tile.m_powerIcon.Area.Fill(24, 24, 24, 24);
            var costDisc = powerDisc.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, overhang: 10, "Cost");
            costDisc.Area.Place(Vector2.Zero, new(10, 16), new(60, 60), pivot: new(0.5f));
            tile.m_ManaCost = costDisc.Object.AddText("", TextStyle.Caption with { Size = 40 });
            tile.m_ManaCost.Area.Fill(-10, -8, -10, -8);
            tile.m_name = paper.Object.AddText("", TextStyle.PaperTitle with { Size = 37 });
            // The name takes the strip from 172 to 258 units below the paper's top edge, and the
            // description starts right under it at 260. Move them together.
            tile.m_name.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 12, bottom: -258, right: 12, top: 172);
            (tile.m_name.TextMesh.LineSpacing, tile.m_name.TextMesh.CharacterSpacing) = (-32, -4);
            tile.m_Description = paper.Object.AddText("", TextStyle.Body with { Size = 33 });
            tile.m_Description.Area.Fill(left: 14, bottom: 12, right: 14, top: 260);
        });
    }

    /// <param name="deckKorvuId">
    /// The tile shows which traits of this Korvu grant the power. -1 leaves the shown traits as they are.
    /// </param>
    public void Refresh(FullKorvuPowerItem korvuPowerData, bool isSelected, int deckKorvuId)
    {
        (m_korvuPowerData, m_isSelected) = (korvuPowerData, isSelected);
        // The text functions below capture this local and not the field, so each keeps to the
        // power of its own Refresh call.
        var powerId = korvuPowerData.playfabData.korvuPowerID;
        UpdateName(() => KorvuStringGenerator.GetPowerName(powerId));
        m_Description.SetTextDirectly(() => KorvuStringGenerator.GetPowerDesc(powerId), _hasMarkup: true);
        m_ManaCost.SetTextDirectly($"{korvuPowerData.playfabData.korvuPowerCost}");
        m_powerIcon.Sprite = DeckEmblems.GetPowerIcon(korvuPowerData);
        m_selectionHighlight.SetActive(isSelected);
        if (deckKorvuId >= 0)
            ShowGrantingTraits(powerId, deckKorvuId);
    }

    /// <summary>
    /// Shows the traits that the power's list and the Korvu's attributes share, in the order of the
    /// power's list. If the power lists 4, 7 and 9 and the Korvu has 9 and 4, the displays show 4
    /// and 9, and a third one is hidden. If the power or the Korvu isn't found, its list is empty
    /// and no trait is shown.
    /// </summary>
    void ShowGrantingTraits(int powerID, int korvuID)
    {
        var grantingTraitIds = AbilityService.instance.allKorvuPowerTraits.allTraits.Find(
            row => row.id == powerID)?.traits ?? [];
        var korvuTraitIds =
            KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData.kavomariAttributes ?? [];
        // OfType drops null results, so an id without a card set doesn't use up a display.
        var shownTraits = grantingTraitIds.Where(korvuTraitIds.Contains).Select(CardService.instance.GetCardSet)
            .OfType<CardSet>().ToList();
        // The number of displays is the upper limit, and further traits are left out. With the
        // default empty array, the loop does nothing.
        for (var i = 0; i < traitDisplays.Length; i++)
        {
            traitDisplays[i].Object.SetActive(i < shownTraits.Count);
            if (i < shownTraits.Count)
                traitDisplays[i].Setup(shownTraits[i]);
        }
    }
}
