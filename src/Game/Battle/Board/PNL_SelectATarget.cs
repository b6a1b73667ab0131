namespace Korvu.Gameplay;

/// <summary>
/// Asks the player to select a target and explains what for. The text is at the edge of the table, where it covers no
/// fighters.
/// </summary>
public sealed class PNL_SelectATarget : UIPanel_Popup
{
    RectTransform paper = null!;
    UILocLabelTextMesh purpose = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Of<PNL_SelectATarget>(CardGame_UIPanelIds.SelectATarget, static panel =>
        {
            panel.paper = panel.Object.AddPaper().Area;
            panel.paper.At(new(0.5f), new(0, -238), new(820, 122));
            panel.purpose = panel.paper.Object.AddText("", TextStyle.Body with { Size = 32 });
            panel.purpose.Area.Fill(28, 10, 28, 36);
            var band = panel.Object.AddTitleBand(LocIDs.Gameplay_SelectATarget, Palette.Red);
            band.Background.At(new(0.5f), new(0, -148), new(460, 68), new(0.5f));
        });

    protected override void OnTurnOn()
    {
        var told = GameplayService.gameplayUIManager?.currentTargetArrow.OrNull()?.Purpose ?? "";
        paper.Object.SetActive(told.Length > 0);
        purpose.SetTextDirectly(() => told, _hasMarkup: true);
    }
}
