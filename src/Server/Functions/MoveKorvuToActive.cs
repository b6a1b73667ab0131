using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Moves a retired creature back to an active slot.</summary>
public sealed class MoveKorvuToActive(PlayerStore players, GameData data)
    : PlayerFunction<PlayfabRemoveKorvuData>(players)
{
    protected override object? Run(Player player, PlayfabRemoveKorvuData request)
    {
        player.Creatures.Get(request.korvuID);
        if (ActiveSlots.Find(player, request.korvuID) != null)
            throw new Refusal("This Korvu is active.");
        ActiveSlots.Occupy(player, request.korvuID, data);
        return null;
    }
}
