using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Tutorial.Blackboards;

namespace Korvu.Game.Tutorial.Controllers;

/// <summary>Lets the player create the first creature, or continue with one that was left unfinished.</summary>
public sealed class KorvCreationInstructionController : FTUEInstructionController<KorvCreationBlackboard>
{
    const int NoDiscipline = -1, MaxAttempts = 2;

    /// <summary>The page that shows the creature.</summary>
    public Template korvCreationOverride = null!;

    public override void StartController() => CheckForUnfinishedKorvuCreation().Forget();

    async Task CheckForUnfinishedKorvuCreation()
    {
        var creation = Service.Get<UIPanelService>().GetPanel<PNL_KavomariCreation>();
        var unfinished = await FindUnfinishedCreature();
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
    /// Returns the id of the creature whose creation was interrupted, or null if there is none. Also returns null if
    /// the server does not answer, so that the player can create another creature.
    /// </summary>
    static async Task<int?> FindUnfinishedCreature()
    {
        for (var i = 0; i < MaxAttempts; i++)
            try
            {
                var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                    AzureFunctionKeys.CheckUserData, false);
                if (GameFunction.Read<BrokenInternetData>(reply) is { } userData)
                    return userData.unfinishedKorvuCreation is [var first, ..] ? first : null;
            }
            catch (Exception error)
            {
                Log.Unhandled(error);
            }
        return null;
    }
}
