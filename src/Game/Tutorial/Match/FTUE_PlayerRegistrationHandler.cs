namespace Korvu.Game.Tutorial.Match;

/// <summary>Registers both players without cards. The script deals all cards.</summary>
public sealed class FTUE_PlayerRegistrationHandler(MasterServerManager server) : PlayerRegistrationHandler(server)
{
    public override void SetupAIHand(PlayerInfo player) { }

    public override bool ShouldStartGame() => false;
}
