using Korvu.Engine.Timelines;
using Korvu.FTUE.Events;
using Korvu.Game.Tutorial;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>The result of the match in the tutorial. The server does not count this match.</summary>
public sealed class PNL_FTUE_PostBattle_ResultsPopup : UIPanel
{
    DecoratedWord resultsText = null!;
    Theatre theatre = null!;
    Timeline director = null!;
    RT_PostBattle renderTextureObject = null!;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_FTUE_PostBattle_ResultsPopup>(
            CardGame_UIPanelIds.FTUE_PostBattle_ResultsPopup, static panel =>
            {
                panel.theatre = Theatre.AddTo(panel.Object);
                panel.resultsText = panel.theatre.AddResultTitle();
                panel.director = panel.Object.Add<Timeline>(timeline => timeline
                    .AddOpening(panel.theatre, panel.resultsText)
                    .SignalAt(1.6f, panel.SIG_UnlockChest)
                    .SignalAt(4, panel.SIG_MoveKorvuPlinth));
            });

    internal bool HasWon { get; set; }

    public void SIG_UnlockChest()
    {
        if (HasWon)
            renderTextureObject.ChestObtained((int)ChestRarityEnum.Wooden, chestSlotsFull: false);
    }

    /// <summary>Ends the screen and continues the tutorial.</summary>
    public void SIG_MoveKorvuPlinth()
    {
        renderTextureObject.MovePlinthUp();
        director.Stop();
        EventManager.Fire(this, new PlayerCompletedPostBattleResults());
    }

    protected override void OnInit() => renderTextureObject = RT_PostBattle.AddTo(theatre.Stage);

    protected override void OnTurnOn()
    {
        if (GameNetworkClient.Instance is { } match)
        {
            HasWon = match.localPlayerWon;
            FTUEService.StoreMatchCheckpoint();
        }
        theatre.SetResult(HasWon);
        resultsText.ShowResult(HasWon);
        if (KorvuService.instance?.FtueKorvuData is { } look)
            renderTextureObject.SetKorvuData(look, HasWon);
    }

    protected override void OnShowCalled() => renderTextureObject.ResetRenderTextureObjects();

    protected override void OnShown()
    {
        renderTextureObject.Object.SetActive(true);
        director.Play();
        renderTextureObject.Set(HasWon);
    }

    protected override void OnHidden() => renderTextureObject.Object.SetActive(false);
}
