using Korvu.Game.Battle.Match;
using Korvu.UI;

namespace Korvu.Game.Screens.MainMenu;

/// <summary>The player's name, level and rank, with the face of the selected creature.</summary>
public sealed class PlayerSign : Component
{
    CreatureFace face = null!;
    UILocLabelTextMesh playerName = null!, level = null!;
    Bar experience = null!;
    PF_RankInfo rankInfo = null!;

    internal static PlayerSign AddTo(SceneObject parent, Action onRankPressed)
    {
        var sign = parent.AddHangingBoard(Palette.Lacquer, ropeLength: 90);
        sign.Area.Place(new(0, 1), new(112, -48), new(440, 104));
        return sign.Object.Add<PlayerSign>(playerSign =>
        {
            playerSign.rankInfo = PF_RankInfo.AddTo(sign.Object);
            playerSign.rankInfo.Area.Place(new(0, 0), new(114, -76), new(330, 46));
            playerSign.rankInfo.Object.Add<Button>(rankButton => rankButton.OnClick += onRankPressed);
            playerSign.playerName =
                sign.Object.AddText("", TextStyle.Title with { Size = 46 }, Engine.Text.TextAlignment.Left);
            playerSign.playerName.Area.Fill(92, 42, 40, 2);
            playerSign.experience = sign.Object.AddBar(Tone.Green);
            playerSign.experience.Area.Fill(92, 16, 44, 58);
            playerSign.face = CreatureFace.AddTo(sign.Object, 144);
            playerSign.face.Area.Place(new(0, 0.5f), new(0, -4), new(144), new(0.5f));
            var disc = sign.Object.AddDisc(Tone.Blue);
            disc.Area.Place(new(0, 0), new(56, -6), new(66), new(0.5f));
            playerSign.level = disc.Object.AddText("", TextStyle.Caption with { Size = 36 });
        });
    }

    public void Refresh()
    {
        var player = ServerService.User;
        var progress = player.UserPlayerData.userCoreData.playerExperienceData;
        playerName.SetTextDirectly(player.UserData.DisplayNameAdjusted);
        level.SetTextDirectly($"{progress.playerLevel}");
        experience.Amount = (float)progress.playerExperience
            / UI_PlayerInfo.GetRequiredExperience(progress.playerLevel);
        rankInfo.SetupRankInfo(MatchmakingRanking.GetPlayerRankInfo());
        if (CardService.instance.CurrentPlayerDeck is { } deck
            && KorvuService.instance.allKorvuAppearanceData.TryGetValue(deck.kavomariID, out var look))
            face.Show(look);
    }
}
