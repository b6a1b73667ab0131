/*
 * Reports whether a server operation worked; Failure leaves Success at its default, false, and
 * carries the text to show.
 */
namespace Korvu.Server;

public readonly struct StandardServerResult
{
    public bool Success { get; private init; }

    public LocID Warning { get; private init; }

    public static StandardServerResult Successful => new() { Success = true, Warning = LocIDs.Empty_Loc_String };

    public static StandardServerResult Failure(LocID _warning) => new() { Warning = _warning };
}
