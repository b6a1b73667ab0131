namespace Korvu.Game.Tutorial.Instructions;

/// <summary>
/// Asks for the player's name. If the player signs in to an existing account instead, <see cref="FTUEService"/>
/// cancels the tutorial.
/// </summary>
public sealed class CreateAccountInstruction : Instruction
{
    public override void OnInstructionStart() => Create().Forget();

    async Task Create()
    {
        await ServerService.Server.Authentication.HandleAccountCreation();
        Service.Get<FTUEService>().LoadCheckpointAnalytics(0);
        CompleteInstruction();
    }
}

/// <summary>Gives the player's first creature a chest. The tutorial continues even if the server refuses.</summary>
public sealed class AwardFTUEChest : Instruction
{
    public override void OnInstructionStart() => Award().Forget();

    async Task Award()
    {
        try
        {
            await ServerService.User.UserPlayerData.GrantFTUEChest();
        }
        catch (Exception error)
        {
            Log.UnhandledError(error);
        }
        CompleteInstruction();
    }
}
