/*
 * Finishes a tutorial step once a server call has returned, so that the next step can rely on its
 * having ended.
 */
namespace Korvu.Game.Tutorial.Instructions;

public sealed class CreateAccountInstruction : Instruction
{
    public override void OnInstructionStart() => CreateAccount().Forget();

    async Task CreateAccount()
    {
        await ServerService.Server.Authentication.HandleAccountCreation();
        Service.Get<FTUEService>().LoadCheckpointAnalytics(checkpoint: 0);
        CompleteInstruction();
    }
}

public sealed class AwardFTUEChest : Instruction
{
    public override void OnInstructionStart() => AwardChest().Forget();

    async Task AwardChest()
    {
        try
        {
            await ServerService.User.UserPlayerData.GrantFTUEChest();
        }
        catch (Exception error)
        {
            // A failed grant is logged and the step still completes, so the tutorial goes on
            // without the chest.
            Log.UnhandledError(error);
        }
        CompleteInstruction();
    }
}
