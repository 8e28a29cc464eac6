using Grimtread.Model.Messages;
using Vek.Network.Service;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Server.Contracts;

/// <summary>Stores a text for a limited time under a new token.</summary>
public sealed class DocumentTemporarySetRequest()
    : ServiceRequest<DocumentTemporarySetRequest>(ServiceRequestCode.DocumentTemporarySet, new DocumentChannel())
{
    public readonly StringParam Data = new();
}

public sealed class DocumentTemporarySetResponse()
    : ServiceResponse<DocumentTemporarySetResponse>(ServiceRequestCode.DocumentTemporarySet, null)
{
    /// <summary>The new token; empty when the text could not be stored.</summary>
    public readonly StringParam Token = new();
}

public sealed class DocumentTemporaryGetRequest()
    : ServiceRequest<DocumentTemporaryGetRequest>(ServiceRequestCode.DocumentTemporaryGet, new DocumentChannel())
{
    public readonly StringParam Token = new();
}

public sealed class DocumentTemporaryGetResponse()
    : ServiceResponse<DocumentTemporaryGetResponse>(ServiceRequestCode.DocumentTemporaryGet, null)
{
    /// <summary>The stored text; empty when the token is unknown or has expired.</summary>
    public readonly StringParam Data = new();
}

/// <summary>Loads the unapplied battle results of a user id, or the passport of a temporary document's token.</summary>
public sealed class DocumentCumulativeGetRequest()
    : ServiceRequest<DocumentCumulativeGetRequest>(ServiceRequestCode.DocumentCumulativeGet, new DocumentChannel())
{
    public readonly StringParam Token = new();

    /// <summary>Limits the response to the results that were stored after the one with this <see cref="ResultKey"/>.</summary>
    public readonly StringParam PreviousKey = new(isOptional: true);
}

public sealed class DocumentCumulativeGetResponse()
    : ServiceResponse<DocumentCumulativeGetResponse>(ServiceRequestCode.DocumentCumulativeGet, null)
{
    public readonly ArrayParam<StringParam> Data = new(byte.MaxValue);
}

/// <summary>Stores a battle result under a user id, or a passport under a temporary document's token. Safe to repeat.</summary>
public sealed class DocumentCumulativeSetRequest()
    : ServiceRequest<DocumentCumulativeSetRequest>(ServiceRequestCode.DocumentCumulativeSet, new DocumentChannel())
{
    public readonly StringParam Token = new();
    public readonly StringParam Data = new();
}

public sealed class DocumentCumulativeSetResponse()
    : ServiceResponse<DocumentCumulativeSetResponse>(ServiceRequestCode.DocumentCumulativeSet, null)
{
    public readonly BoolParam Successfully = new();
}

/// <summary>Deletes the applied battle results of a user id, or the passport of a temporary document's token.</summary>
public sealed class DocumentCumulativeDeleteRequest()
    : ServiceRequest<DocumentCumulativeDeleteRequest>(ServiceRequestCode.DocumentCumulativeDelete, new DocumentChannel())
{
    public readonly StringParam Token = new();
}

public sealed class DocumentCumulativeDeleteResponse()
    : ServiceResponse<DocumentCumulativeDeleteResponse>(ServiceRequestCode.DocumentCumulativeDelete, null)
{
    public readonly BoolParam Successfully = new();
}

/// <summary>Lists the gifts for a user. The private gift that it names is returned this once and never again.</summary>
public sealed class DocumentGiftGetRequest()
    : ServiceRequest<DocumentGiftGetRequest>(ServiceRequestCode.DocumentGiftGet, new DocumentChannel())
{
    public readonly IntParam UserId = new();
    public readonly StringParam GlobalGiftToken = new();
    public readonly StringParam PrivateGiftToken = new();
}

public sealed class DocumentGiftGetResponse() : ServiceResponse<DocumentGiftGetResponse>(ServiceRequestCode.DocumentGiftGet, null)
{
    public readonly ArrayParam<DocumentGiftParam> GlobalGifts = new(byte.MaxValue);
    public readonly ArrayParam<DocumentGiftParam> PrivateGifts = new(byte.MaxValue);
}
