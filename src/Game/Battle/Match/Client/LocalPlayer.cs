namespace Varnkit;

public static class LocalPlayer
{
    extension(NetworkingUtils)
    {
        /// <summary>The player who uses this device, or null outside a match.</summary>
        public static Player? GetLocalPlayer() => GameplayService.gameState.GetLocalPlayer()?.player as Player;

        public static Player? GetHumanLocalPlayer() => NetworkingUtils.GetLocalPlayer();
    }
}
