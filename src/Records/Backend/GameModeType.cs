/*
 * Lists the modes of a match; the default value is Practice, not Uninitialised.
 */
namespace Korvu.Records.Backend;

public enum GameModeType { Uninitialised = -1, Practice = 0, Unranked = 1, Ranked = 2, Private = 3 }
