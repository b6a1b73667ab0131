/*
 * Shows the art and title of the card pack for a discipline and controls the visibility of an
 * accept button that its owner creates and passes in. SetupUI fills the title and shows the
 * button, and ButtonPress hides it until the next SetupUI.
 */
namespace Korvu.Game.Screens.Creation;

/// <summary>The card pack that the player receives with the selected discipline.</summary>
public sealed class KorvCreation_DisciplinePackUI : Component
{
    UILocLabelTextMesh packTitle = null!;

    public RawImage packArt { get; private set; } = null!;

    /// <summary>Visible from the choice of a discipline until the player presses this button.</summary>
    public SceneObject acceptButton { get; private set; } = null!;

    public Korvu_Discipline? korvu_Discipline { get; private set; }

    /// <summary>
    /// May be called again for another discipline. Without a card set for the id, the title
    /// receives null instead of a name.
    /// </summary>
    public void SetupUI(Korvu_Discipline discipline)
    {
        korvu_Discipline = discipline;
        acceptButton.SetActive(true);
        packTitle.SetTextDirectly(CardService.instance.GetCardSet(discipline.id)?.name);
    }

    public void ButtonPress() => acceptButton.SetActive(false);

    /// <summary>
    /// The button starts hidden, so nothing can be accepted before SetupUI has run. The owner sets
    /// the texture of packArt.
    /// </summary>
    internal static KorvCreation_DisciplinePackUI AddTo(SceneObject parent, SceneObject acceptButton)
    {
        var area = parent.AddArea("Pack");
        return area.Object.Add<KorvCreation_DisciplinePackUI>(pack =>
        {
            pack.packArt = area.Object.AddArea("Art")
                .Object.Add<RawImage>(static image => image.IsRaycastTarget = false);
            pack.packArt.Area.Fill();
            var titleBoard = area.Object.AddWoodBoard(Palette.Plum, hasRivets: true);
            titleBoard.IsRaycastTarget = false;
            titleBoard.Area.Place(anchor: new(0.5f, 0), position: new(0, 8), size: new(360, 84), pivot: new(0.5f, 0));
            pack.packTitle = titleBoard.Object.AddText("", TextStyle.Title with { Size = 46 });
            pack.packTitle.Area.Fill(left: 26, bottom: 4, right: 26, top: 6);
            (pack.acceptButton = acceptButton).SetActive(false);
        });
    }
}
