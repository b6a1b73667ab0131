/*
 * Sets isPlayer at construction, so KorvuTexture requests the player's Korvu, not the placeholder.
 */
namespace Korvu.Game.PlayerData;

/// <summary>Currently unused.</summary>
public sealed class KorvuPlayerTexture : KorvuTexture
{
    public KorvuPlayerTexture() => isPlayer = true;
}
