using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Names a creature.</summary>
public sealed class UpdateKorvuName(PlayerStore players) : PlayerFunction<PlayfabKorvuNameData>(players)
{
    protected override object? Run(Player player, PlayfabKorvuNameData request)
    {
        var name = request.korvuName.Trim();
        if (name.Length is 0 or > 10 || name.Any(char.IsControl))
            throw new Refusal("A name has 1 to 10 characters.");
        player.Creatures.Get(request.korvuID).korvuName = name;
        return null;
    }
}
