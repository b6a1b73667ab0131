namespace Varnkit;

public static class LocalPlayer
{
    extension(NetworkingUtils)
    {
        /// <summary>The network object of the human on this device.</summary>
        public static Player? GetLocalPlayer() => GameplayService.gameState.GetLocalPlayer()?.player as Player;

        public static Player? GetHumanLocalPlayer() => NetworkingUtils.GetLocalPlayer();
    }
}
