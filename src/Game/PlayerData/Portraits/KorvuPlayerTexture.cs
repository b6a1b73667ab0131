namespace Korvu.Game.PlayerData;

/// <summary>Shows the player's own creature. Currently unused.</summary>
public sealed class KorvuPlayerTexture : KorvuTexture
{
    public KorvuPlayerTexture() => isPlayer = true;
}
