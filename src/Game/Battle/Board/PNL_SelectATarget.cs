/*
 * Shows a popup that asks for a target, with a title on a red band and a paper that describes the
 * effect being aimed. The template lays out both, and OnTurnOn fills in the description from the
 * current target arrow.
 */
namespace Korvu.Gameplay;

public sealed class PNL_SelectATarget : UIPanel_Popup
{
    RectTransform descriptionPaper = null!;
    UILocLabelTextMesh descriptionLabel = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_SelectATarget>(CardGame_UIPanelIds.SelectATarget, static panel =>
        {
            panel.descriptionPaper = panel.Object.AddPaper().Area;
            panel.descriptionPaper.Place(new(0.5f), new(0, -238), new(820, 122));
            panel.descriptionLabel = panel.descriptionPaper.Object.AddText("", TextStyle.Body with { Size = 32 });
            panel.descriptionLabel.Area.Fill(28, 10, 28, 36);
            var titleLabel = panel.Object.AddTitleOnBand(LocIDs.Gameplay_SelectATarget, Palette.Red);
            titleLabel.ParentArea.Place(new(0.5f), new(0, -148), new(460, 68), new(0.5f));
        });

    protected override void OnTurnOn()
    {
        var description =
            GameplayService.gameplayUIManager?.currentTargetArrow.NullIfDestroyed()?.EffectDescription ?? "";
        // Without a living arrow, or with one that has no description, the paper is hidden and the
        // title stands alone.
        descriptionPaper.Object.SetActive(description.Length > 0);
        descriptionLabel.SetTextDirectly(() => description, _hasMarkup: true);
    }
}
