/*
 * Runs the result screen of the tutorial match from a timeline that opens the curtains, shows the
 * title and calls the two SIG methods. OnTurnOn fetches the result and passes it to the theatre,
 * the title and the 3D scene; OnShown then starts the timeline. SIG_MoveKorvuPlinth ends the
 * sequence by stopping the timeline and firing the event that the tutorial continues on.
 */
using Korvu.Engine.Timelines;
using Korvu.FTUE.Events;
using Korvu.Game.Tutorial;
using Quorvell.Events;

namespace Korvu.Game.Screens.Results;

/// <summary>Shows the result of the match in the tutorial.</summary>
public sealed class PNL_FTUE_PostBattle_ResultsPopup : UIPanel
{
    ArchedLabel resultsText = null!;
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
                    .AnimateCurtainsAndTitle(panel.theatre, panel.resultsText)
                    .CallAt(1.6f, panel.SIG_UnlockChest)
                    .CallAt(4, panel.SIG_MoveKorvuPlinth));
            });

    internal bool HasWon { get; set; }

    public void SIG_UnlockChest()
    {
        // Only a win brings the chest; after a defeat this step passes without effect.
        if (HasWon)
            renderTextureObject.ChestObtained((int)ChestRarityEnum.Wooden, chestSlotsFull: false);
    }

    /// <summary>Also continues the tutorial.</summary>
    public void SIG_MoveKorvuPlinth()
    {
        renderTextureObject.MovePlinthUp();
        director.Stop();
        EventManager.Fire(this, new PlayerCompletedPostBattleResults());
    }

    /// <summary>
    /// Needs the theatre, which the callback in Template has to assign first.
    /// </summary>
    protected override void OnInit() => renderTextureObject = RT_PostBattle.AddTo(theatre.Stage);

    protected override void OnTurnOn()
    {
        // Without a network client HasWon keeps the value set from outside, and no match
        // completion is stored.
        if (GameNetworkClient.Instance is { } networkClient)
        {
            HasWon = networkClient.localPlayerWon;
            FTUEService.StoreMatchCompletion();
        }
        theatre.SetResult(HasWon);
        resultsText.ShowVictoryOrDefeat(HasWon);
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
