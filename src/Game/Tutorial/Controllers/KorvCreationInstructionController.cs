using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Lets the player create the first Korvu, or finish one whose creation was interrupted.</summary>
public sealed class KorvCreationInstructionController : FTUEInstructionController<KorvCreationBlackboard>
{
    const int NoDiscipline = -1, MaxAttempts = 2;

    /// <summary>The creation page with additional markers for the tutorial.</summary>
    public Template korvCreationOverride = null!;

    public override void StartController() => CheckForUnfinishedKorvuCreation().Forget();

    async Task CheckForUnfinishedKorvuCreation()
    {
        var creationScreen = Service.Get<UIPanelService>().GetPanel<PNL_KavomariCreation>();
        var unfinishedId = await FindUnfinishedKorvuId();
        if (unfinishedId is null && KorvuService.instance.NumOwnedActiveKorvus > 0)
        {
            // The first Korvu is complete, but the player closed the game before this stage ended. A second one would
            // not be free.
            OnAllInstructionsComplete();
            return;
        }
        creationScreen.OverrideNextPanel(korvCreationOverride);
        if (unfinishedId is { } id)
            creationScreen.Setup(null, id, NoDiscipline);
        GameFSM.FSM.ChangeState("Hub");
        FSM_Hub.FSM.ChangeState("KavomariCreation");
        base.StartController();
    }

    /// <summary>
    /// Returns the id of the Korvu whose creation was interrupted. Returns null if there is none, or if the server
    /// does not answer.
    /// </summary>
    static async Task<int?> FindUnfinishedKorvuId()
    {
        for (var i = 0; i < MaxAttempts; i++)
            try
            {
                var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                    AzureFunctionKeys.CheckUserData, false);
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
