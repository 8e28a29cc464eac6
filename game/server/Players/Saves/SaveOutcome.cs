namespace Grimtread.Server.Players.Saves;

public enum SaveOutcome
{
    /// <summary>The backend has committed the document.</summary>
    Saved,

    /// <summary>Another login has saved the profile since this one loaded it.</summary>
    Refused,

    /// <summary>The backend did not answer, however often the save was repeated.</summary>
    Lost,
}
