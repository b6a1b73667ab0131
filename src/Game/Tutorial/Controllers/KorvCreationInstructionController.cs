/*
 * Decides whether the creation stage is needed before any instruction plays. If the server reports
 * no unfinished Korvu and the player owns an active one, the stage completes at once. Otherwise
 * the creation screen is prepared and shown, and the instructions start. The check is
 * asynchronous, so StartController returns before the outcome is known.
 */
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Lets the player create the first Korvu, or finish one whose creation was interrupted.</summary>
public sealed class KorvCreationInstructionController : FTUEInstructionController<KorvCreationBlackboard>
{
    const int NoDiscipline = -1, MaxAttempts = 2;

    public Template korvCreationOverride = null!;

    public override void StartController() => CheckForUnfinishedKorvuCreation().Forget();

    async Task CheckForUnfinishedKorvuCreation()
    {
        var creationScreen = Service.Get<UIPanelService>().GetPanel<PNL_KavomariCreation>();
        var unfinishedId = await FindUnfinishedKorvuId();
        if (unfinishedId is null && KorvuService.instance.NumOwnedActiveKorvus > 0)
        {
            // The base StartController has not run here, so no blackboard exists and Cleanup skips
            // the sets.
            OnAllInstructionsComplete();
            return;
        }
        creationScreen.OverrideNextPanel(korvCreationOverride);
        if (unfinishedId is { } id)
            creationScreen.Setup(_callback: null, id, NoDiscipline);
        GameFSM.FSM.ChangeState("Hub");
        FSM_Hub.FSM.ChangeState("KavomariCreation");
        base.StartController();
    }

    /// <summary>Returns null if there is no unfinished Korvu, or if the server does not answer.</summary>
    static async Task<int?> FindUnfinishedKorvuId()
    {
        for (var i = 0; i < MaxAttempts; i++)
            try
            {
                var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                    AzureFunctionKeys.CheckUserData, _generatePlayStreamEvent: false);
                // A list of 7 and 9 gives 7. An empty list gives null without another attempt,
                // since the server did answer; only an exception or a reply that parses to null
                // leads to a retry.
                if (ServerFunction.Parse<BrokenInternetData>(reply) is { } userData)
                    return userData.unfinishedKorvuCreation is [var korvuId, ..] ? korvuId : null;
            }
            catch (Exception error)
            {
                Log.UnhandledError(error);
            }
        return null;
    }
}
