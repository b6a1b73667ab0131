namespace Korvu.Records.Tables;

/// <summary>A table of the game's content. Loaded once, then only read; the order of its rows counts.</summary>
public abstract class SO_GoogleSheetImporterBase;
