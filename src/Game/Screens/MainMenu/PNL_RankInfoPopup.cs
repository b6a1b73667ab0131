/*
 * Lists every RankBelt in a grid and highlights the player's own. Template builds one cell per
 * enum value and keeps its gold plate in highlights; OnShowCalled then switches the plates, so a
 * rank gained since the last showing is picked up.
 */
using Korvu.Engine.Inputs;
using Korvu.Game.Battle.Match;
using static Korvu.Game.Battle.Match.MatchmakingRanking;

namespace Korvu.Game.Screens.MainMenu;

public sealed class PNL_RankInfoPopup : UIPanel_Popup
{
    readonly Dictionary<RankBelt, SceneObject> highlights = [];

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_RankInfoPopup>(Hub_UIPanelIds.RankInfoPopup, static panel =>
        {
            var frame = panel.AddPopupFrame(new(980, 870), LocIDs.Txt_Ranks, text: LocIDs.Empty_Loc_String,
                bandColor: Palette.Amber).Object;
            var beltGrid = frame.AddArea("Belts");
            beltGrid.Fill(70, 76, 60, 112);
            beltGrid.Object.Add<GridLayout>(
                static grid => (grid.ColumnCount, grid.CellSize, grid.Spacing) = (2, new(410, 92), new(24, 20)));
            var colorLibrary = new ColorLibrary();
            foreach (var rank in Enum.GetValues<RankBelt>())
            {
                var cell = beltGrid.Object.AddArea($"{rank}");
                var highlight = cell.Object.AddPlate(Tone.Gold);
                // The plate reaches 10 past the left and 12 past the right edge of its cell. The
                // columns are 24 apart, so there is room for both overhangs.
                highlight.Area.Fill(-10, -4, -12, -4);
                panel.highlights[rank] = highlight.Object;
                var color = colorLibrary.GetColorRankBelt(rank);
                cell.Object.AddPainting(new Belt(color, StripeCount: 0, StarCount: 0, MaxStarCount: 0), "Belt")
                    .Area.Place(new(0, 1), new(4, -4), new(104, 36));
                // The text key is made from the name of the enum value, so a new or renamed
                // RankBelt needs a matching Txt_ entry.
                cell.Object.AddLabel(new LocID($"Txt_{rank}"), TextStyle.Body, Engine.Text.TextAlignment.Left)
                    .Area.Fill(126, 0, 0, 0);
            }
            var closeButton = frame.AddButton(LocIDs.Confirm_Ok, Tone.Green, panel.UI_ClosePopup_Confirm)
                .WithShortcut(Key.Enter).WithShortcut(Key.Escape);
            closeButton.Area.Place(new(0.5f, 0), new(0, 4), new(360, Theme.ButtonHeight), new(0.5f));
        });

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        var playerRank = MatchmakingRanking.GetPlayerRankInfo().beltColor;
        // This also turns off the plate of a former rank.
        foreach (var (rank, highlight) in highlights)
            highlight.SetActive(rank == playerRank);
    }
}
