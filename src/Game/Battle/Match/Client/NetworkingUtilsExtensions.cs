namespace Varnkit;

public static class NetworkingUtilsExtensions
{
    extension(NetworkingUtils)
    {
        public static Player? GetLocalPlayer() => GameplayService.gameState.GetLocalPlayer()?.player as Player;

        public static Player? GetHumanLocalPlayer() => NetworkingUtils.GetLocalPlayer();
    }
}
