using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Makes an inactive creature active again, if the player has a free slot for it.</summary>
public sealed class MoveKorvuToActive(PlayerStore players, GameData data)
    : PlayerFunction<PlayfabRemoveKorvuData>(players)
{
    protected override object? Run(Player player, PlayfabRemoveKorvuData request)
    {
        // Refuses creatures that the player does not own.
        player.Creatures.Get(request.korvuID);
        if (ActiveSlots.Find(player, request.korvuID) != null)
            throw new Refusal("This Korvu is active.");
        ActiveSlots.Occupy(player, request.korvuID, data);
        return null;
    }
}
