/*
 * Renames an owned Korvu. Get runs before the name is checked, so a Korvu that is not owned is
 * refused first. A name that Normalize rejects comes back as null and becomes a Refusal.
 */
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class UpdateKorvuName(PlayerStore players) : PlayerFunction<PlayfabKorvuNameData>(players)
{
    protected override object? Run(Player player, PlayfabKorvuNameData request)
    {
        player.OwnedKorvu.Get(request.korvuID).korvuName =
            NameRules.Normalize(request.korvuName, maxLength: PlayfabKorvuNameData.MaxNameLength)
            ?? throw new Refusal("A name has 1 to 10 visible characters, and no brackets.");
        return null;
    }
}
