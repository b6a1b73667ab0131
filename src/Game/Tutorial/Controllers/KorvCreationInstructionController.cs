using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Lets the player create the first creature, or continue with one that was left unfinished.</summary>
public sealed class KorvCreationInstructionController : FTUEInstructionController<KorvCreationBlackboard>
{
    const int NoDiscipline = -1, Tries = 2;

    /// <summary>The page that shows the creature.</summary>
    public Template korvCreationOverride = null!;

    public override void StartController() => CheckForUnfinishedKorvuCreation().Forget();

    async Task CheckForUnfinishedKorvuCreation()
    {
        var creation = Service.Get<UIPanelService>().GetPanel<PNL_KavomariCreation>();
        var unfinished = await FindUnfinished();
        if (unfinished is null && KorvuService.instance.NumOwnedActiveKorvus > 0)
        {
            // The player had closed the game while opening the pack that comes with the creature. Creating another one
            // would cost money.
            OnAllInstructionsComplete();
            return;
        }
        creation.OverrideNextPanel(korvCreationOverride);
        if (unfinished is { } id)
            creation.Setup(null, id, NoDiscipline);
        GameFSM.FSM.ChangeState("Hub");
        FSM_Hub.FSM.ChangeState("KavomariCreation");
        base.StartController();
    }

    /// <summary>
    /// Returns null if the server does not answer, so that the player can still create the first creature.
    /// </summary>
    static async Task<int?> FindUnfinished()
    {
        for (var i = 0; i < Tries; i++)
            try
            {
                var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                    AzureFunctionKeys.CheckUserData, false);
                if (GameFunction.Read<BrokenInternetData>(reply) is { } found)
                    return found.unfinishedKorvuCreation is [var first, ..] ? first : null;
            }
            catch (Exception error)
            {
                Log.Unhandled(error);
            }
        return null;
    }
}
