/*
 * Builds the player's sign for the main menu and fills it from the services. AddTo creates the
 * parts and assigns the fields, so Refresh must be called on the component that it returns.
 * Refresh reads the current user, rank and deck each time and stores none of them, so callers must
 * run it again after a change.
 */
using Korvu.Game.Battle.Match;
using Korvu.UI;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>Shows the player's name, level, rank and Korvu.</summary>
public sealed class PlayerSign : Component
{
    KorvuPortrait face = null!;
    UILocLabelTextMesh nameText = null!, levelText = null!;
    Bar experienceBar = null!;
    PF_RankInfo rankInfo = null!;

    internal static PlayerSign AddTo(SceneObject parent, Action onRankPressed)
    {
        var board = parent.AddHangingBoard(Palette.Lacquer, ropeLength: 90);
        board.Area.Place(new(0, 1), new(112, -48), new(440, 104));
        return board.Object.Add<PlayerSign>(playerSign =>
        {
            playerSign.rankInfo = PF_RankInfo.AddTo(board.Object);
            playerSign.rankInfo.Area.Place(new(0, 0), new(114, -76), new(330, 46));
            // The whole rank display acts as the button; what a press does is left to the caller
            // of AddTo.
            playerSign.rankInfo.Object.Add<Button>(rankButton => rankButton.OnClick += onRankPressed);
            playerSign.nameText =
                board.Object.AddText("", TextStyle.Title with { Size = 46 }, Engine.Text.TextAlignment.Left);
            playerSign.nameText.Area.Fill(92, 42, 40, 2);
            playerSign.experienceBar = board.Object.AddBar(Tone.Green);
            playerSign.experienceBar.Area.Fill(92, 16, 44, 58);
            playerSign.face = KorvuPortrait.AddTo(board.Object, size: 144);
            playerSign.face.Area.Place(new(0, 0.5f), new(0, -4), new(144), new(0.5f));
            var levelDisc = board.Object.AddDisc(Tone.Blue);
            levelDisc.Area.Place(new(0, 0), new(56, -6), new(66), new(0.5f));
            playerSign.levelText = levelDisc.Object.AddText("", TextStyle.Caption with { Size = 36 });
        });
    }

    public void Refresh()
    {
        var player = ServerService.User;
        var experienceData = player.UserPlayerData.userCoreData.playerExperienceData;
        nameText.SetTextDirectly(player.UserData.DisplayNameAdjusted);
        levelText.SetTextDirectly($"{experienceData.playerLevel}");
        // The cast keeps the fraction: 150 points of 200 fill the bar to 0.75, where a division of
        // whole numbers would give 0.
        experienceBar.Amount = (float)experienceData.playerExperience
            / UI_PlayerInfo.GetExperienceForNextLevel(experienceData.playerLevel);
        rankInfo.SetupRankInfo(MatchmakingRanking.GetPlayerRankInfo());
        // Without a deck, or with a Korvu whose appearance is unknown, the portrait keeps what it
        // showed before.
        if (CardService.instance.CurrentPlayerDeck is { } deck
            && KorvuService.instance.allKorvuAppearanceData.TryGetValue(deck.kavomariID, out var appearance))
            face.Show(appearance);
    }
}
