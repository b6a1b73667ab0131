/*
 * Builds the paper plate of a player entry, which reports presses to the entry, and stores its
 * empty name label in playerNameLabel.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.Screens.Social;

static class NamePlates
{
    public static void AddNamePlate<T>(this UI_Social_PlayerEntryBase<T> entry) where T : class
    {
        var plate = entry.Object.AddPaper();
        plate.Area.Fill(4, 6, 4, 6);
        plate.Object.Add<Button>(static button => button.DoubleClickCountsOnce =
            true).OnClick += entry.UI_OnEntryPressed;
        plate.Object.AddIcon("paw-print").Area.Place(new(0, 0.5f), new(16, 0), new(44));
        entry.playerNameLabel = plate.Object.AddText("", TextStyle.Body, TextAlignment.Left);
        // The icon ends at 16 + 44 = 60, so the name starts 16 after it.
        entry.playerNameLabel.Area.Fill(76, 6, 20, 6);
    }
}
