/*
 * Builds one paper panel for a rarity, with a gem, a surplus count, a rarity name and an Essence
 * total. AddTo creates the texts empty, and Refresh fills them with numbers that the caller has
 * already worked out.
 */
using Korvu.Engine.Text;
using Korvu.Game.Cards.Faces;

namespace Korvu.Game.Screens.Armoury;

/// <summary>
/// Shows how many surplus cards of one rarity a mass burn would destroy, and how much Essence the player would get.
/// </summary>
public sealed class Armory_CardCraftingPanelElement : Component
{
    /// <summary>
    /// Set once in AddTo, where it also decides the gem and the label, so an element can't be
    /// switched to another rarity later.
    /// </summary>
    CardRarityEnum m_rarity;
    UILocLabelTextMesh m_numExcessCardsText = null!, m_totalBurnEssenceValueText = null!;
    int m_totalBurnEssenceValue;

    public CardRarityEnum Rarity => m_rarity;

    internal static Armory_CardCraftingPanelElement AddTo(SceneObject parent, CardRarityEnum rarity)
    {
        var paper = parent.AddPaper();
        return paper.Object.Add<Armory_CardCraftingPanelElement>(element =>
        {
            element.m_rarity = rarity;
            paper.Object.AddCustomPainting(
                (canvas, area) => Emblems.PaintGem(canvas, new(area.MidX, area.MidY), rarity, area.Width / 2),
                overhang: 10, name: "Gem").Area.Place(new(0, 1), new(18, -14), new(44, 44));
            element.m_numExcessCardsText = paper.Object.AddText("", TextStyle.PaperTitle with { Size = 38 });
            element.m_numExcessCardsText.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One,
                left: 66, bottom: -62, right: 6, top: 6);
            // The text key contains the name of the enum member, as in
            // DeckBuilding_Rarity_Legendary, so renaming a member also changes the key that is
            // looked up.
            paper.Object.AddLabel(new($"DeckBuilding_Rarity_{rarity}"), TextStyle.Body with { Size = 28 })
                .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 1, bottom: -100, right: 1, top: 60);
            paper.Object.AddEssenceIcon().Area.Place(Vector2.Zero, new(14, 12), new(30, 30));
            element.m_totalBurnEssenceValueText = paper.Object.AddText("",
                TextStyle.PaperTitle with { Size = 36, Color = Color.Parse("#177F86") }, TextAlignment.Left);
            element.m_totalBurnEssenceValueText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0),
                left: 54, bottom: 4, right: 6, top: -50);
        });
    }

    /// <summary>
    /// Does no counting of its own and shows zero as "×0" and "0" rather than hiding the panel.
    /// </summary>
    public void Refresh(int numExcessCards, int totalBurnEssenceValue)
    {
        m_totalBurnEssenceValue = totalBurnEssenceValue;
        m_numExcessCardsText.SetTextDirectly($"×{numExcessCards}");
        m_totalBurnEssenceValueText.SetTextDirectly(LocManager.FormatNumber(m_totalBurnEssenceValue));
    }
}
