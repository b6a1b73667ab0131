using Korvu.Game.Screens.Collection;

namespace Korvu.Game.Screens.Decks;

/// <summary>A power that the player can choose for the deck.</summary>
public sealed class DeckBuilding_KorvuPower : DeckBuilding_CardBase
{
    public static readonly Vector2 Size = new(258, 510);

    FullKorvuPowerItem m_korvuPowerData = new();
    bool m_isSelected;
    Image m_powerIcon = null!;
    SceneObject m_selectionHighlight = null!;
    UILocLabelTextMesh m_Description = null!, m_ManaCost = null!;

    public FullKorvuPowerItem KorvuPowerData => m_korvuPowerData;

    public bool IsSelected => m_isSelected;

    /// <summary>The traits that grant the power. Only <see cref="DeckBuilding_InfoOverlay"/> shows them.</summary>
    public PF_TraitDisplay[] traitDisplays { get; set; } = [];

    internal static DeckBuilding_KorvuPower AddTo(SceneObject cell)
    {
        var glow = cell.AddCustomPainting(Shelf.PaintGlow, 60, "Highlight");
        glow.Area.Fill(5, 0, 5, 0);
        var paper = cell.AddPaper();
        paper.Area.Fill(5, 0, 5, 0);
        return cell.Add<DeckBuilding_KorvuPower>(tile =>
        {
            tile.m_selectionHighlight = glow.Object;
            var powerDisc = paper.Object.AddCustomPainting(DeckEmblems.PaintPowerDisc, 14, "Medal");
            powerDisc.Area.Place(new(0.5f, 1), new(0, -18), new(146, 146));
            tile.m_powerIcon = powerDisc.Object.AddIcon("fireball");
            tile.m_powerIcon.Area.Fill(24, 24, 24, 24);
            var cost = powerDisc.Object.AddCustomPainting(DeckEmblems.PaintCostDisc, 10, "Cost");
            cost.Area.Place(Vector2.Zero, new(10, 16), new(60, 60), new(0.5f));
            tile.m_ManaCost = cost.Object.AddText("", TextStyle.Caption with { Size = 40 });
            tile.m_ManaCost.Area.Fill(-10, -8, -10, -8);
            tile.m_name = paper.Object.AddText("", TextStyle.Heading with { Size = 37 });
            tile.m_name.Area.FillPart(new(0, 1), Vector2.One, 12, -258, 12, 172);
            (tile.m_name.TextMesh.LineSpacing, tile.m_name.TextMesh.CharacterSpacing) = (-32, -4);
            tile.m_Description = paper.Object.AddText("", TextStyle.Body with { Size = 33 });
            tile.m_Description.Area.Fill(14, 12, 14, 260);
        });
    }

    /// <param name="deckKorvuId">The creature whose matching traits are shown, or -1 to show none.</param>
    public void Refresh(FullKorvuPowerItem korvuPowerData, bool isSelected, int deckKorvuId)
    {
        (m_korvuPowerData, m_isSelected) = (korvuPowerData, isSelected);
        var id = korvuPowerData.playfabData.korvuPowerID;
        UpdateName(() => KorvuStringGenerator.GetPowerName(id));
        m_Description.SetTextDirectly(() => KorvuStringGenerator.GetPowerDesc(id), _hasMarkup: true);
        m_ManaCost.SetTextDirectly($"{korvuPowerData.playfabData.korvuPowerCost}");
        m_powerIcon.Sprite = DeckEmblems.GetPowerIcon(korvuPowerData);
        m_selectionHighlight.SetActive(isSelected);
        if (deckKorvuId >= 0)
            ShowTraits(id, deckKorvuId);
    }

    void ShowTraits(int powerID, int korvuID)
    {
        var grantingTraits = AbilityService.instance.allKorvuPowerTraits.allTraits.Find(
            row => row.id == powerID)?.traits ?? [];
        var creatureTraits =
            KorvuService.instance.GetFullKorvuItemFromInventory(korvuID)?.playfabData.kavomariAttributes ?? [];
        var shownTraits = grantingTraits.Where(creatureTraits.Contains).Select(CardService.instance.GetCardSet)
            .OfType<CardSet>().ToList();
        for (var i = 0; i < traitDisplays.Length; i++)
        {
            traitDisplays[i].Object.SetActive(i < shownTraits.Count);
            if (i < shownTraits.Count)
                traitDisplays[i].Setup(shownTraits[i]);
        }
    }
}
