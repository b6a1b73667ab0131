namespace Korvu.Records.Tables;

/// <summary>
/// A table of the game's content. It does not change after it has been loaded. The order of its rows matters.
/// </summary>
public abstract class SO_GoogleSheetImporterBase;
